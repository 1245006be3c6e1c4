// Gives a test a home, an installation and a temporary folder of its own, and puts the old places back.
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <string>

#include "platform/files/Files.h"

class TemporaryPlaces {
  public:
    TemporaryPlaces() : former_(files::places()) {
        std::string root = (std::filesystem::temp_directory_path() / "brisa-test-XXXXXX").string();
        if (!mkdtemp(root.data())) std::abort();
        root_ = root;
        for (const char* name : {"home", "installation", "temporary"}) std::filesystem::create_directory(root_ / name);
        files::setPlaces({machine("home"), machine("installation"), machine("temporary"), machine("home/.config")});
    }
    ~TemporaryPlaces() {
        files::setPlaces(former_);
        std::error_code error;
        std::filesystem::remove_all(root_, error);
    }
    TemporaryPlaces(const TemporaryPlaces&) = delete;

    // The installation of this build, for a test that needs its files. It is read only by convention.
    void useRealInstallation() {
        files::Places places = files::places();
        places.installation = former_.installation;
        files::setPlaces(places);
    }
    // A path of the machine below the folder that holds the three.
    std::string machine(const std::string& path) const { return (root_ / path).string(); }

  private:
    files::Places former_;
    std::filesystem::path root_;
};

// A test that needs nothing but the places: TEST_F(InPlaces, …) or a fixture derived from it.
class InPlaces : public testing::Test {
  protected:
    TemporaryPlaces places;
};
