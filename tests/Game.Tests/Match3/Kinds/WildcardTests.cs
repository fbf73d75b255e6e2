namespace Lumavale.Match3;

public class WildcardTests : KindTest
{
    public WildcardTests() => Legend['W'] = Placement.Parse("kinds/wildcard/wildcard");

    /// <summary>The wildcard at (2, 0) is swapped downward. Without a match it stays a wildcard, written 'w'.</summary>
    [Theory]
    [InlineData("x x W x x\nr g y b r", "x x y x x\nr g w b r")]
    [InlineData("x x W x x\nr r y b b", "x x . x x\nr r y . .")]
    [InlineData("x x W x x\nb b y b r\nx x g x x\nx x g x x", "x x . x x\n. y | . r\nx x g x x\nx x g x x")]
    public void It_takes_the_colour_of_its_largest_match_and_of_equal_ones_the_later(string before, string after) => Swap(Create(before), (2, 0), (2, 1), after);
}
