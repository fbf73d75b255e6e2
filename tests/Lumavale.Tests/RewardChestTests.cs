using Lumavale.Engine;

namespace Lumavale.Tests;

public class RewardChestTests : GameTest
{
    [Fact]
    public void The_third_touch_opens_the_chest_and_it_closes_again()
    {
        ContentFolders.Open();
        var chest = Assets.Load<SceneObject>("scenes/square-chest").Instantiate().Get<RewardChest>()!;
        int given = 0;
        chest.OnGiven.Add(() => given++);
        for (int round = 1; round <= 2; round++)
        {
            for (int touch = 0; touch < 3; touch++)
            {
                Assert.Equal(round - 1, given);
                chest.Get<UIButton>()!.OnClick.Invoke();
                Step(40);
            }
            Step(40);
            Assert.Equal((round, true), (given, chest.Object.FindDeep("Front")!.ActiveSelf));
            Step(300);
            Assert.Equal(("Waits", false), (chest.Animator.CurrentState!.Name, chest.Object.FindDeep("Front")!.ActiveSelf));
        }
    }
}
