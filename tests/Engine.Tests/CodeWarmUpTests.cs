using Lumavale.Engine;

namespace Lumavale.Tests;

public class CodeWarmUpTests
{
    static bool hasRun;

    /// <summary>Static state belongs to the main thread.</summary>
    [Fact]
    public async Task It_runs_nothing_of_what_it_prepares()
    {
        TypeTable.Register(typeof(CodeWarmUpTests).Assembly);
        await CodeWarmUp.Begin();
        Assert.False(hasRun);
        Assert.Equal(1, await Untouched.Answer());
        Assert.True(hasRun);
    }

    static class Untouched
    {
        static Untouched() => hasRun = true;

        public static async Task<int> Answer() => await Task.FromResult(1);
    }
}
