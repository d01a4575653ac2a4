namespace Lexaloo.Common.Localisation;

/// <summary>The base of key tables: classes that hold the keys of a package.</summary>
public abstract class LocKeyContainer
{
    protected static LocKey MakeKey(string locPackage, string locKey) => new(locPackage, locKey);
}
