namespace Lumavale.Localisation;

/// <summary>
/// The languages of the string tables; the names are also the titles of their columns. Players see only the <see cref="LocLanguagesInfo.EnabledLanguages"/>.
/// </summary>
public enum LocLanguages
{
    English,
    Brazilian_Portuguese,
    Chinese_Simplified,
    Chinese_Traditional,
    French,
    German,
    Italian,
    Japanese,
    Korean,
    Spanish,
}
