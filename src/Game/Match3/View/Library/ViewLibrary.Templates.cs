using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3.View;

// The templates and settings that the whole board shares: if no author says otherwise, those of these names. Reading one that nobody has is an error.
public sealed partial class ViewLibrary
{
    [field: MaybeNull]
    public SceneObject HomingBombTemplate { get => Filled(field ?? Find("effects/objects/flyer"), "No homing bomb template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject DiscoBallBombTemplate { get => Filled(field ?? Find("kinds/power-ups/looks/disco-ball"), "No disco ball template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject DiscoBallReplaceTemplate { get => Filled(field ?? Find("effects/objects/replace-marker"), "No rainbow replace template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject DiscoBallTargetLineTemplate { get => Filled(field ?? Find("effects/objects/target-line"), "No rainbow target line template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject ColourGemTemplate { get => Filled(field ?? Find("kinds/colours/gem"), "No colour gem template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject SpriteMaskTemplate { get => Filled(field ?? Find("effects/objects/mask"), "No sprite mask template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject DuelRocketLaunchTemplate { get => Filled(field ?? Find("effects/objects/duel-rocket"), "No duel rocket launch template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject QuadRocketLaunchTemplate { get => Filled(field ?? Find("effects/objects/quad-rocket"), "No quad rocket launch template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject BoosterCombineTemplate { get => Filled(field ?? Find("effects/objects/combine"), "No booster combine template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject FireworksTemplate { get => Filled(field ?? Find("kinds/boosters/looks/fireworks"), "No fireworks template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject ArrowTemplate { get => Filled(field ?? Find("kinds/boosters/looks/arrow"), "No arrow template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject HammerTemplate { get => Filled(field ?? Find("kinds/boosters/looks/hammer"), "No hammer template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject GloveTemplate { get => Filled(field ?? Find("kinds/boosters/looks/glove"), "No glove template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject PopOffItemTemplate { get => Filled(field ?? Find("effects/objects/pop-off"), "No popoff item template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject DiscoDiscoDarkenator { get => Filled(field ?? Find("effects/objects/darkener"), "No discoDiscoDarkenator template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject MoveConversionRay { get => Filled(field ?? Find("effects/objects/bonus-ray"), "No moveConversionRay template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject TileSelectionIndicator { get => Filled(field ?? Find("effects/objects/selection"), "No tile selection indicator has been set on view library"); set; }

    /// <summary>Carries a <see cref="ReusedBurstParticle"/>.</summary>
    [field: MaybeNull]
    public SceneObject TileMatchPfx { get => Filled(field ?? Find("effects/objects/match"), "No tile match pfx template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject TileMatchBombBoosterPfx { get => Filled(field ?? Find("effects/objects/birth-bomb"), "No tile match booster pfx template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject TileMatchRocketVertBoosterPfx { get => Filled(field ?? Find("effects/objects/birth-rocket-vertical"), "No tile match booster pfx template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject TileMatchRocketHorBoosterPfx { get => Filled(field ?? Find("effects/objects/birth-rocket-horizontal"), "No tile match booster pfx template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject TileMatchDiscoBoosterPfx { get => Filled(field ?? Find("effects/objects/birth-disco-ball"), "No tile match booster pfx template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject TileMatchHomingBoosterPfx { get => Filled(field ?? Find("effects/objects/birth-plane"), "No tile match booster pfx template has been set on view library"); set; }

    [field: MaybeNull]
    public AnimationSettings AnimationSettings { get => Filled(field, "Animation settings have not been set on view library"); set; }

    [field: MaybeNull]
    public WallView WallView { get => Filled(field ?? Assets.LoadOrDefault<Sprite_WallView>("match3/walls", () => new() { SortingOrder = 10 }), "Wall view has not been set on view library"); set; }

    [field: MaybeNull]
    public Picture Match3Background { get => Filled(field ?? Assets.LoadOrNone<Picture>("backgrounds/garden-roses"), "Match3 background has not been set on view library"); set; }

    /// <summary>None: an empty object does.</summary>
    public SceneObject? BoardContainerTemplate { get; set; }

    /// <summary>Of what an author has named and can't be read nothing is seen but a picture that it is given, as the pieces are; movements have their defaults.</summary>
    void StandIn()
    {
        foreach (var member in TypeTable.Members(GetType()).Where(member => member.Type == typeof(SceneObject) || member.Type == typeof(AnimationSettings)))
        {
            try { member.Set(this, member.Get(this)); }
            catch (ContentException) { member.Set(this, member.Type == typeof(SceneObject) ? Plain(member.Name) : Assets.LoadOrDefault<AnimationSettings>("match3/animation-settings")); }
        }
    }

    static SceneObject? Find(string key) => Assets.LoadOrNone<SceneObject>(key);

    static SceneObject Plain(string name)
    {
        var template = SceneObject.NewTemplate(name);
        template.Add<Sprite>();
        return template;
    }

    T Filled<T>(T? value, string otherwise) where T : class => value ?? throw Assets.Locate(this, otherwise);
}
