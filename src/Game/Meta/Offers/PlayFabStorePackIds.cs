namespace Lumavale.Meta;

/// <summary>The packs of the store, by their ids in the catalogue. Those numbered below 100 are shown only where a price point lists them.</summary>
public enum PlayFabStorePackIds
{
    qv_starter_pack_1_new, qv_starter_pack_2_new, qv_offer_1, qv_starter_pack_3,
    qv_bundle_1 = 100, qv_bundle_2, qv_bundle_3, qv_bundle_4, qv_bundle_5, qv_bundle_6,
    qv_coins_pack_1 = 200, qv_coins_pack_2, qv_coins_pack_3, qv_coins_pack_4, qv_coins_pack_5, qv_coins_pack_6,
}
