#include "platform/cmyk/CmykPhotograph.h"

#include <lcms2.h>

#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <vector>

#include <jpeglib.h>

namespace {

constexpr int kProfileMarker = JPEG_APP0 + 2, kColours = 4;

struct Closed {
    void operator()(FILE* file) const { std::fclose(file); }
    void operator()(JOCTET* bytes) const { std::free(bytes); }
    void operator()(void* transform) const { cmsDeleteTransform(transform); }
};

}  // namespace

// The library leaves a failed call by a jump, so each call that may fail stands behind `setjmp`, and no local object
// there has a destructor.
struct CmykPhotograph::Decoder {
    explicit Decoder(const std::string& path) : file(std::fopen(path.c_str(), "rb")) {
        jpeg.err = jpeg_std_error(&errors);
        errors.error_exit = [](j_common_ptr library) {
            std::longjmp(static_cast<Decoder*>(library->client_data)->failed, 1);
        };
        errors.output_message = [](j_common_ptr) {};
        jpeg_create_decompress(&jpeg);
        jpeg.client_data = this;
    }
    ~Decoder() { jpeg_destroy_decompress(&jpeg); }
    Decoder(const Decoder&) = delete;

    bool readHeader() {
        if (!file || setjmp(failed)) return false;
        jpeg_stdio_src(&jpeg, file.get());
        jpeg_save_markers(&jpeg, kProfileMarker, 0xFFFF);
        jpeg_read_header(&jpeg, TRUE);
        if (jpeg.num_components != kColours) return false;
        JOCTET* bytes = nullptr;
        if (!jpeg_read_icc_profile(&jpeg, &bytes, &profileLength)) return false;
        profile.reset(bytes);
        jpeg.out_color_space = JCS_CMYK;
        return true;
    }
    // Files hold the paper that is left white, not the ink.
    bool findColours() {
        const cmsHPROFILE printer = cmsOpenProfileFromMem(profile.get(), profileLength),
                          screen = cmsCreate_sRGBProfile();
        if (printer && cmsGetColorSpace(printer) == cmsSigCmykData) {
            toScreen.reset(cmsCreateTransform(printer, TYPE_CMYK_8_REV, screen, TYPE_BGRA_8, INTENT_PERCEPTUAL, 0));
        }
        if (printer) cmsCloseProfile(printer);
        cmsCloseProfile(screen);
        return toScreen != nullptr;
    }
    // Only the first row takes memory for the whole, so that a caller can refuse the size before.
    bool readInks() {
        const bool isFirst = inks.empty();
        inks.resize(std::size_t{kColours} * jpeg.image_width);
        JSAMPROW row = inks.data();
        if (setjmp(failed)) return false;
        if (isFirst) jpeg_start_decompress(&jpeg);
        return jpeg_read_scanlines(&jpeg, &row, 1) == 1;
    }

    jpeg_decompress_struct jpeg{};
    jpeg_error_mgr errors{};
    std::jmp_buf failed{};
    std::unique_ptr<FILE, Closed> file;
    std::unique_ptr<JOCTET, Closed> profile;
    unsigned profileLength = 0;
    std::unique_ptr<void, Closed> toScreen;
    std::vector<JSAMPLE> inks;  // of one row
};

CmykPhotograph::CmykPhotograph(const std::string& path) : decoder_(std::make_unique<Decoder>(path)) {
    if (!decoder_->readHeader() || !decoder_->findColours()) decoder_.reset();
}

CmykPhotograph::~CmykPhotograph() = default;

int CmykPhotograph::width() const {
    return decoder_ ? static_cast<int>(decoder_->jpeg.image_width) : 0;
}

int CmykPhotograph::height() const {
    return decoder_ ? static_cast<int>(decoder_->jpeg.image_height) : 0;
}

bool CmykPhotograph::read(std::uint32_t* row) {
    if (!decoder_ || !decoder_->readInks()) return false;
    cmsDoTransform(decoder_->toScreen.get(), decoder_->inks.data(), row, decoder_->jpeg.image_width);
    return true;
}
