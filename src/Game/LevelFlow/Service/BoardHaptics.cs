using Lumavale.Match3;

namespace Lumavale.LevelFlow;

/// <summary>Vibrates when something happens on the board.</summary>
static class BoardHaptics
{
    const int RumblePauseMilliseconds = 50;

    public static void Listen(HapticService haptics)
    {
        EventManager.Listen<TileSwapRevertedEvent>(() => haptics.LightImpact());
        EventManager.Listen<BombCombinedEvent>(() => haptics.LightImpact());
        EventManager.Listen<HomingBombLandedEvent>(() => haptics.MediumImpact());
        EventManager.Listen<LargeBombFiredEvent>(() => haptics.MediumImpact());
        EventManager.Listen<DiscoBallCreateBombEvent>(() => haptics.MediumImpact());
        EventManager.Listen<DiscoBallBombTargetEvent>(() => haptics.MediumImpact());
        EventManager.Listen<DoubleDiscoBallBombExplodedEvent>(() => haptics.MediumImpact());
        EventManager.Listen<PerfumeReplace>(() => haptics.MediumImpact());
        Rumble<RocketFiredEvent>(3);
        Rumble<QuadRocketFiredEvent>(3);
        Rumble<TripleRocketFiredEvent>(3);
        Rumble<HugeBombFiredEvent>(4);
        EventManager.Listen<HomingBombFiredEvent>((_, fired) =>
        {
            // In a combination with another power-up, that one is felt instead.
            if (fired is { IsCombo: false } or { ComboTileA.BombType: BombType.Homing, ComboTileB.BombType: BombType.Homing }) haptics.MediumImpact();
        });
        EventManager.Listen<TileDestroyedEvent>((_, destroyed) =>
        {
            if (destroyed.Tile.TileArchetype is GravityCollectible_TileArchetype or IceCube_TileArchetype) haptics.MediumImpact();
        });
        EventManager.Listen<TileSelectedEvent>((_, selected) =>
        {
            if (selected.Tile is not (Bomb_Tile or StandardColour_Tile)) haptics.LightImpact();
        });

        void Rumble<T>(int times) where T : struct => EventManager.Listen<T>(() => haptics.MediumImpact(times, RumblePauseMilliseconds));
    }
}
