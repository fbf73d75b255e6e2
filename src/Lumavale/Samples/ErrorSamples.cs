using Lumavale.Async;
using Lumavale.Localisation;
using Lumavale.Screens.Hub;

namespace Lumavale.Samples;

static class ErrorSamples
{
    [Sample("Error")]
    static void BadLine(PNL_ErrorRetry popup) => popup.ToggleCancelAvailable(true).OfferRemedy(null).SetError(new LocID("Error_Connection"));

    [Sample("Error")]
    static void DamagedDatabase(PNL_ErrorRetry popup) =>
        popup.ToggleCancelAvailable(false).OfferRemedy(new Remedy("Storage_StartAfresh", () => { })).SetError(new LocID("Storage_Damaged"));
}
