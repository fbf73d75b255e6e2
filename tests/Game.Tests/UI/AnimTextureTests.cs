using Lumavale.Tests;

namespace Lumavale.UI;

public class AnimTextureTests : GameTest
{
    [Fact]
    public void An_animators_parameter_is_rounded_to_the_number_of_a_picture()
    {
        var figure = new SceneObject("Figure");
        var mouth = new SceneObject("Mouth", figure).Add<Sprite>();
        figure.SetActive(false);
        var controller = figure.Add<AnimTextureController>();
        controller.Animator = figure.Add<Animator>();
        controller.MeshRenderer = figure;
        figure.SetActive(true);
        using var smile = new PictureTarget(2, 2);
        using var talk = new PictureTarget(2, 2);
        controller.AnimTextureLibrary = new AnimTextureLibrary
        {
            AnimProperties =
            [
                // Number 3 has no picture.
                new() { MeshRendererName = "Mouth", Attribute = "Mouth", Order = [1, 2, 0, 3], Sprites = [smile.Picture, talk.Picture, smile.Picture] },
                new() { MeshRendererName = "Nose", Attribute = "Nose" },
            ],
        };
        Step();
        Assert.Equal(["Could not find mesh renderer with name: Nose"], TakeErrors());

        (Picture?, bool) Show(float value)
        {
            controller.Animator.SetFloat("Mouth", value);
            Step();
            return (mouth.Picture, mouth.Enabled);
        }
        Assert.Equal((null, false), Show(.4f));
        Assert.Equal((smile.Picture, true), Show(.6f));
        Assert.Equal((talk.Picture, true), Show(2.5f));
        Assert.Equal((talk.Picture, true), Show(3));
        Assert.Equal((talk.Picture, false), Show(0));
        controller.HidesUnknown = true;
        Assert.Equal((smile.Picture, true), Show(-1.2f)); // a number below 0 counts as 0, which now shows its picture
        Assert.Equal((smile.Picture, false), Show(3));
    }
}
