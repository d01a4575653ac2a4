namespace Brisko.Plenk.Services.Common;

/// <summary>The name under which the storages of all kinds of jobs log.</summary>
public sealed class FileJobStorageLog;
