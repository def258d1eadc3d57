// Stores the products that the publisher's software offers.
#include "distribute/sdk_orv_android/SdkHandlers.h"
#include "game/account/Records.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "libs/Json.h"

namespace club {
namespace {

struct Products {
  Value byId;
};

REGISTER(SdkHandlers, {[] {
           natevt().reg(native::SDK_OfferProducts, [](const Args& arguments) {
             const Value products = parseJson(arguments[0].text());
             if (!products.isAbsent()) service<Products>().byId = recordsById("itemId", products);
           });
           natevt().reg(native::GetProducts, [] { return service<Products>().byId; });
         }});

}  // namespace
}  // namespace club
