/*
 * Hands out the board's shared templates, effects, settings and pictures, and turns a missing one
 * into an error that says what is missing. Each getter passes its backing field through Filled,
 * which returns the value or throws an InvalidOperationException with that property's text.
 * Setters store without a check, so a gap shows only when something first reads the property, not
 * when the library is created. BoardContainerTemplate bypasses Filled: null is a valid value
 * there, and its readers must handle it.
 */
using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3.View;

// The templates and settings that the whole board shares. Reading one that no author has set is an error.
public sealed partial class ViewLibrary
{
    /// <summary>
    /// One text for the getters of the five booster effects, whichever of them is read while unset.
    /// </summary>
    const string NoBoosterPfx = "No tile match booster pfx template has been set on view library";

    /// <summary>
    /// Here and below, the attribute applies to the hidden backing field: it tells the compiler's
    /// null analysis that the field can hold null although the property's type does not admit it.
    /// It checks nothing at run time; Filled does that.
    /// </summary>
    [field: MaybeNull]
    public SceneObject HomingBombTemplate { get => Filled(field, "No homing bomb template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject DiscoBallBombTemplate { get => Filled(field, "No disco ball template has been set on view library"); set; }

    /// <summary>
    /// The error text, like that of the target line, says "rainbow", so search for that word when
    /// tracing the message back to its property.
    /// </summary>
    [field: MaybeNull]
    public SceneObject DiscoBallReplaceTemplate { get => Filled(field, "No rainbow replace template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject DiscoBallTargetLineTemplate { get => Filled(field, "No rainbow target line template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject ColourGemTemplate { get => Filled(field, "No colour gem template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject SpriteMaskTemplate { get => Filled(field, "No sprite mask template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject DuelRocketLaunchTemplate { get => Filled(field, "No duel rocket launch template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject QuadRocketLaunchTemplate { get => Filled(field, "No quad rocket launch template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject BoosterCombineTemplate { get => Filled(field, "No booster combine template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject FireworksTemplate { get => Filled(field, "No fireworks template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject ArrowTemplate { get => Filled(field, "No arrow template has been set on view library"); set; }

    /// <summary>
    /// Read while unset, this throws "No hammer template has been set on view library". The failure
    /// is not remembered: once a template is assigned, the next read returns it.
    /// </summary>
    [field: MaybeNull]
    public SceneObject HammerTemplate { get => Filled(field, "No hammer template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject GloveTemplate { get => Filled(field, "No glove template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject PopOffItemTemplate { get => Filled(field, "No popoff item template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject DiscoDiscoDarkenator { get => Filled(field, "No discoDiscoDarkenator template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject MoveConversionRay { get => Filled(field, "No moveConversionRay template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject TileSelectionIndicator { get => Filled(field, "No tile selection indicator has been set on view library"); set; }

    /// <summary>Carries a <see cref="ReusedBurstParticle"/>.</summary>
    [field: MaybeNull]
    public SceneObject TileMatchPfx { get => Filled(field, "No tile match pfx template has been set on view library"); set; }

    [field: MaybeNull]
    public SceneObject TileMatchBombBoosterPfx { get => Filled(field, NoBoosterPfx); set; }

    [field: MaybeNull]
    public SceneObject TileMatchRocketVertBoosterPfx { get => Filled(field, NoBoosterPfx); set; }

    [field: MaybeNull]
    public SceneObject TileMatchRocketHorBoosterPfx { get => Filled(field, NoBoosterPfx); set; }

    [field: MaybeNull]
    public SceneObject TileMatchDiscoBoosterPfx { get => Filled(field, NoBoosterPfx); set; }

    [field: MaybeNull]
    public SceneObject TileMatchHomingBoosterPfx { get => Filled(field, NoBoosterPfx); set; }

    [field: MaybeNull]
    public AnimationSettings AnimationSettings { get => Filled(field, "Animation settings have not been set on view library"); set; }

    /// <summary>
    /// Only the reference is checked here. A Sprite_WallView also needs its own WallSprite, and
    /// throws in OnBoardCreated without one.
    /// </summary>
    [field: MaybeNull]
    public WallView WallView { get => Filled(field, "Wall view has not been set on view library"); set; }

    [field: MaybeNull]
    public Picture Match3Background { get => Filled(field, "Match3 background has not been set on view library"); set; }

    /// <summary>The template of the board's parent object; null for an empty one.</summary>
    public SceneObject? BoardContainerTemplate { get; set; }

    /// <summary>
    /// T is inferred from the backing field, so one helper serves scene objects, settings and
    /// pictures alike. The ?? operator tests for a null reference only and ignores any overloaded
    /// equality.
    /// </summary>
    static T Filled<T>(T? value, string otherwise) where T : class => value ?? throw new InvalidOperationException(otherwise);
}
