namespace Lumavale.UI;

/// <summary>A panel that shows nothing by itself, but can fill itself with made-up data for those who look at it alone.</summary>
public interface ISampledPanel
{
    void TakeSample();
}
