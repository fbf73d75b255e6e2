using System.Diagnostics;

namespace Lumavale.Tests;

/// <summary>The program by itself, as a script starts it.</summary>
public class OptionTests
{
    [Theory]
    [InlineData("--frames 2", 0)]
    [InlineData("--seed 3000000000", 2)] // read before anything starts
    [InlineData("--player level=2,foo=3", 1)] // tried before the first scene
    [InlineData("--venue nonsense", 1)] // tried once the game has started
    public void An_option_that_cannot_be_followed_is_no_success(string options, int code)
    {
        const string program = "exec --runtimeconfig Lumavale.Lumavale.Tests.runtimeconfig.json --depsfile Lumavale.Lumavale.Tests.deps.json Lumavale.dll";
        using var run = Process.Start(new ProcessStartInfo("dotnet", $"{program} --offscreen --size 90x160 --frames 3000 {options}")
        {
            WorkingDirectory = AppContext.BaseDirectory,
            RedirectStandardError = true,
        })!;
        string told = run.StandardError.ReadToEnd();
        run.WaitForExit();
        Assert.Equal(code, run.ExitCode);
        if (code != 0) Assert.Contains(options, Assert.Single(told.Trim().Split('\n')));
    }
}
