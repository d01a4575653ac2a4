namespace Brisko.DLC;

/// <summary>A file neither came with the app nor is on a content server.</summary>
public sealed class NoDataSourceException(string message) : Exception(message);
