#include "platform/cmyk/CmykPhotograph.h"

#include <lcms2.h>
#include <sys/stat.h>

#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <vector>

#include <jpeglib.h>

#include "platform/media/ImageDetails.h"

namespace {

constexpr int kExifMarker = JPEG_APP0 + 1, kProfileMarker = JPEG_APP0 + 2, kColours = 4;
// A small file that is stored in passes may claim any size, and is held whole. 130 megapixels fit in.
constexpr long kMostMemory = 1L << 30;

struct Closed {
    void operator()(FILE* file) const { std::fclose(file); }
    void operator()(JOCTET* bytes) const { std::free(bytes); }
    void operator()(void* transform) const { cmsDeleteTransform(transform); }
};

// The library leaves a failed call by a jump, so each call that may fail stands behind `setjmp`, and no local object
// there has a destructor.
struct Guarded {
    template <class Jpeg>
    void watch(Jpeg& jpeg) {
        jpeg.err = jpeg_std_error(&errors);
        jpeg.client_data = this;
        errors.error_exit = [](j_common_ptr library) {
            std::longjmp(static_cast<Guarded*>(library->client_data)->failed, 1);
        };
        errors.output_message = [](j_common_ptr) {};
    }

    jpeg_error_mgr errors{};
    std::jmp_buf failed{};
};

// Writes an ordinary JPEG.
struct Encoder : Guarded {
    Encoder() {
        watch(jpeg);
        jpeg_create_compress(&jpeg);
    }
    ~Encoder() {
        if (jpeg.dest) jpeg.dest->term_destination(&jpeg);  // `bytes` may name a block that is gone
        jpeg_destroy_compress(&jpeg);
        std::free(bytes);
    }
    Encoder(const Encoder&) = delete;

    // With the camera's mark of how the picture is turned.
    bool begin(const jpeg_decompress_struct& original) {
        constexpr int kQuality = 90;
        if (setjmp(failed)) return false;
        jpeg_mem_dest(&jpeg, &bytes, &length);
        jpeg.image_width = original.image_width;
        jpeg.image_height = original.image_height;
        jpeg.input_components = 4;
        jpeg.in_color_space = JCS_EXT_BGRX;
        jpeg_set_defaults(&jpeg);
        jpeg_set_quality(&jpeg, kQuality, TRUE);
        jpeg_start_compress(&jpeg, TRUE);
        for (const jpeg_marker_struct* marker = original.marker_list; marker; marker = marker->next) {
            if (marker->marker == kExifMarker) {
                jpeg_write_marker(&jpeg, kExifMarker, marker->data, marker->data_length);
            }
        }
        return true;
    }
    bool write(std::uint32_t* row) {
        JSAMPROW samples = reinterpret_cast<JSAMPROW>(row);
        if (setjmp(failed)) return false;
        return jpeg_write_scanlines(&jpeg, &samples, 1) == 1;
    }
    bool end() {
        if (setjmp(failed)) return false;
        jpeg_finish_compress(&jpeg);
        return true;
    }

    jpeg_compress_struct jpeg{};
    unsigned char* bytes = nullptr;
    unsigned long length = 0;
};

}  // namespace

struct CmykPhotograph::Decoder : Guarded {
    explicit Decoder(const std::string& path) : file(std::fopen(path.c_str(), "rb")) {
        watch(jpeg);
        jpeg_create_decompress(&jpeg);
        jpeg.mem->max_memory_to_use = kMostMemory;
    }
    ~Decoder() { jpeg_destroy_decompress(&jpeg); }
    Decoder(const Decoder&) = delete;

    bool readHeader() {
        if (!file || setjmp(failed)) return false;
        jpeg_stdio_src(&jpeg, file.get());
        for (const int marker : {kExifMarker, kProfileMarker}) jpeg_save_markers(&jpeg, marker, 0xFFFF);
        jpeg_read_header(&jpeg, TRUE);
        if (jpeg.num_components != kColours || !isOfBelievableSize()) return false;
        JOCTET* bytes = nullptr;
        if (!jpeg_read_icc_profile(&jpeg, &bytes, &profileLength)) return false;
        profile.reset(bytes);
        jpeg.out_color_space = JCS_CMYK;
        return true;
    }
    bool isOfBelievableSize() const {
        struct stat state {};
        return ::fstat(::fileno(file.get()), &state) == 0 &&
               4LL * jpeg.image_width * jpeg.image_height >> 20 <= mostMegabytes(state.st_size);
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

std::string CmykPhotograph::asOrdinaryJpeg(const std::function<void()>& pause) {
    if (!decoder_) return {};
    Encoder encoder;
    if (!encoder.begin(decoder_->jpeg)) return {};
    std::vector<std::uint32_t> row(decoder_->jpeg.image_width);
    for (int y = 0; y < height(); ++y) {
        if (!read(row.data()) || !encoder.write(row.data())) return {};
        pause();
    }
    return encoder.end() ? std::string(reinterpret_cast<const char*>(encoder.bytes), encoder.length) : "";
}
