/*
 * Checks that validation of a component reports the first member that is unassigned or destroyed,
 * in a list also by its index, and returns null when all is well.
 */
using Lumavale.Tests;

namespace Lumavale.Utilities;

public class ValidationTests : GameTest
{
    /// <summary>
    /// Prompter and OnApplause stay null throughout; neither the marked member nor the delegate may
    /// be reported.
    /// </summary>
    sealed class Stage : Component
    {
        public SceneObject? Curtain;
        [IgnoreValidation] public SceneObject? Prompter = null;
        public Action? OnApplause = null;
        public List<SceneObject> Actors = [];
    }

    [Fact]
    public void The_first_member_that_is_empty_or_destroyed_is_named()
    {
        var stage = new SceneObject("Stage").Add<Stage>();
        Assert.Contains("Curtain has not been assigned", ComponentExtensions.ValidateSerializableVariables(stage)?.Message);
        stage.Curtain = new SceneObject("Curtain");
        stage.Actors = [stage.Curtain, new SceneObject("Understudy")];
        Assert.Null(ComponentExtensions.ValidateSerializableVariables(stage));
        stage.Actors[1].Destroy();
        Step();
        Assert.Contains("Actors at array element 1", ComponentExtensions.CheckVariables(stage, "Actors")?.Message);
    }
}
