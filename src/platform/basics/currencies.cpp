/*
 * Finds the symbol for a currency code by binary search in a constant table, whose order is
 * checked when the program is compiled. The views handed out point at string literals, so they
 * stay valid as long as the program runs.
 */
#include "platform/basics/currencies.hpp"

#include <algorithm>
#include <utility>

namespace platform {

namespace {

// Ordered by code; a new entry goes to its alphabetical place, not to the end. Symbols repeat
// ("kr" stands for both NOK and SEK), so a symbol does not lead back to one code.
constexpr std::pair<std::string_view, std::string_view> symbols[] = {
    {"AED", "د.إ"},  {"AFN", "؋"},    {"ALL", "Lekë"}, {"AMD", "֏"},     {"ANG", "NAf."}, {"AOA", "Kz"},   {"ARS", "$"},
    {"AUD", "$"},    {"AWG", "Afl."}, {"AZN", "₼"},  {"BAM", "KM"},    {"BBD", "$"},    {"BDT", "৳"},    {"BGN", "лв."},
    {"BHD", "د.ب."}, {"BIF", "FBu"},  {"BMD", "$"},    {"BND", "$"},     {"BOB", "Bs"},   {"BRL", "R$"},   {"BSD", "$"},
    {"BTN", "Nu."},  {"BWP", "P"},    {"BYN", "Br"},   {"BZD", "$"},     {"CAD", "$"},    {"CDF", "FC"},   {"CHF", "CHF"},
    {"CLP", "$"},    {"CNY", "¥"},    {"COP", "$"},    {"CRC", "₡"},     {"CUP", "$"},    {"CVE", "$"},    {"CZK", "Kč"},
    {"DJF", "Fdj"},  {"DKK", "kr."},  {"DOP", "RD$"},  {"DZD", "DA"},    {"EGP", "ج.م."}, {"ERN", "Nfk"},  {"ETB", "Br"},
    {"EUR", "€"},    {"FJD", "$"},    {"FKP", "£"},    {"GBP", "£"},     {"GEL", "₾"},  {"GHS", "GH₵"},  {"GIP", "£"},
    {"GMD", "D"},    {"GNF", "FG"},   {"GTQ", "Q"},    {"GYD", "$"},     {"HKD", "HK$"},  {"HNL", "L"},    {"HRK", "kn"},
    {"HTG", "G"},    {"HUF", "Ft"},   {"IDR", "Rp"},   {"ILS", "₪"},     {"INR", "₹"},    {"IQD", "د.ع."}, {"IRR", "ریال"},
    {"ISK", "ISK"},  {"JMD", "$"},    {"JOD", "د.أ."}, {"JPY", "¥"},     {"KES", "Ksh"},  {"KGS", "сом"},  {"KHR", "៛"},
    {"KMF", "CF"},   {"KPW", "KPW"},  {"KRW", "₩"},    {"KWD", "د.ك."},  {"KYD", "$"},    {"KZT", "₸"},    {"LAK", "₭"},
    {"LBP", "ل.ل."}, {"LKR", "රු."},   {"LRD", "$"},    {"LSL", "L"},     {"LYD", "د.ل."}, {"MAD", "MAD"},  {"MDL", "L"},
    {"MGA", "Ar"},   {"MKD", "ден."}, {"MMK", "K"},    {"MNT", "₮"},     {"MOP", "MOP$"}, {"MRU", "UM"},   {"MUR", "Rs"},
    {"MVR", "Rf"},   {"MWK", "MK"},   {"MXN", "$"},    {"MYR", "RM"},    {"MZN", "MTn"},  {"NAD", "$"},    {"NGN", "₦"},
    {"NIO", "C$"},   {"NOK", "kr"},   {"NPR", "नेरू"},   {"NZD", "$"},     {"OMR", "ر.ع."}, {"PAB", "B/."},  {"PEN", "S/"},
    {"PGK", "K"},    {"PHP", "₱"},    {"PKR", "Rs"},   {"PLN", "zł"},    {"PYG", "Gs."},  {"QAR", "ر.ق."}, {"RON", "RON"},
    {"RSD", "RSD"},  {"RUB", "₽"},  {"RWF", "RF"},   {"SAR", "ر.س."},  {"SBD", "$"},    {"SCR", "SR"},   {"SDG", "ج.س."},
    {"SEK", "kr"},   {"SGD", "$"},    {"SHP", "£"},    {"SLE", "Le"},    {"SLL", "Le"},   {"SOS", "S"},    {"SRD", "$"},
    {"SSP", "£"},    {"STN", "Db"},   {"SYP", "ل.س."}, {"SZL", "E"},     {"THB", "฿"},    {"TJS", "TJS"},  {"TMT", "TMT"},
    {"TND", "د.ت."}, {"TOP", "T$"},   {"TRY", "₺"},    {"TTD", "$"},     {"TWD", "NT$"},  {"TZS", "TSh"},  {"UAH", "₴"},
    {"UGX", "USh"},  {"USD", "$"},    {"UYU", "$"},    {"UZS", "сўм"},   {"VES", "Bs.S"}, {"VND", "₫"},    {"VUV", "VT"},
    {"WST", "WS$"},  {"XAF", "FCFA"}, {"XCD", "$"},    {"XOF", "F CFA"}, {"XPF", "FCFP"}, {"YER", "ر.ي."}, {"ZAR", "R"},
    {"ZMW", "K"}};
// The search below relies on this order. Pairs compare by code first and then by symbol, so a code
// entered twice can pass, and the search would then give the first of the two.
static_assert(std::ranges::is_sorted(symbols));

}  // namespace

std::optional<std::string_view> CurrencySymbol(std::string_view isoCode) {
    // This is the first entry whose code is not less than the wanted one, which need not be a
    // match: "USE" lands on "UYU" and is refused by the comparison that follows. "ZZZ" and the
    // lower-case "usd" sort after the whole table and give its end, which must be ruled out before
    // the entry is read.
    const auto* const found = std::ranges::lower_bound(symbols, isoCode, {}, [](const auto& entry) { return entry.first; });
    return found != std::end(symbols) && found->first == isoCode ? std::optional(found->second) : std::nullopt;
}

}  // namespace platform
