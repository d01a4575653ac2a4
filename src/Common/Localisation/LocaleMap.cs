namespace Lexaloo.Common.Localisation;

/// <summary>A value for each language.</summary>
public class LocaleMap<T> : Dictionary<LocaleCode, T>;
