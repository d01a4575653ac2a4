namespace Brisko.Content.QLocalization;

/// <summary>Turns a name into its possessive form.</summary>
public delegate string Substituter(string input);
