/*
 * Names the texts of the start, all in one package. Each field is made when the class is
 * initialised, by way of Key and the base's MakeKey. A key only pairs the package with a name and
 * looks nothing up, so a name without a text is not noticed here.
 */
namespace Lexaloo.Common.Localisation;

/// <summary>What the loading screen says.</summary>
public sealed class LocStartup : LocKeyContainer
{
    /// <summary>
    /// A constant, so it is set before the fields below are made from it. Other assemblies compile
    /// its value in and must be rebuilt when it changes.
    /// </summary>
    public const string Package = "Startup";

    /// <summary>
    /// The string is what finds the text and need not match the field's name, as here: the field
    /// can be renamed freely, the string only together with the text.
    /// </summary>
    public static readonly LocKey Tier0ContentFetch = MakeKey("FetchingContentProgressTier0");
    public static readonly LocKey Tier1ContentFetch = MakeKey("FetchingContentProgressTier1");
    public static readonly LocKey LoadingContentTier0 = MakeKey("LoadingContentTier0");
    public static readonly LocKey LoadingContentTier1 = MakeKey("LoadingContentTier1");
    public static readonly LocKey CheckingForCriticalUpdates = MakeKey("CheckingForCriticalUpdates");
    public static readonly LocKey OutOfStorageTitle = MakeKey("OutOfStorageTitle");
    public static readonly LocKey OutOfStorage = MakeKey("OutOfStorage");
    public static readonly LocKey OutOfStorageOf = MakeKey("OutOfStorageOf");
    public static readonly LocKey RestartRequiredTitle = MakeKey("RestartRequiredTitle");
    public static readonly LocKey RestartRequired = MakeKey("RestartRequired");
    public static readonly LocKey UnauthorizedAccessTitle = MakeKey("UnauthorizedAccessTitle");
    public static readonly LocKey UnauthorizedAccess = MakeKey("UnauthorizedAccess");
    public static readonly LocKey FileHeldTitle = MakeKey("FileHeldTitle");
    public static readonly LocKey FileHeld = MakeKey("FileHeld");
    public static readonly LocKey OfflineTitle = MakeKey("OfflineTitle");
    public static readonly LocKey Offline = MakeKey("Offline");
    public static readonly LocKey TechnicalDifficultiesTitle = MakeKey("TechnicalDifficultiesTitle");
    public static readonly LocKey TechnicalDifficulties2 = MakeKey("TechnicalDifficulties2");
    public static readonly LocKey TechnicalDifficulties = MakeKey("TechnicalDifficulties");
    public static readonly LocKey TryAgain = MakeKey("TryAgain");

    /// <summary>For the texts that belong to one part of the start.</summary>
    public static LocKey Key(string locKey) => MakeKey(Package, locKey);

    /// <summary>
    /// Spares the fields the package. Key passes two arguments and so reaches the base's method of
    /// this name, not this one again.
    /// </summary>
    private static LocKey MakeKey(string locKey) => Key(locKey);
}
