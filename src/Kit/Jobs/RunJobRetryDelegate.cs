namespace Brisko.Core.Util;

/// <summary>Calls back with true for a <see cref="BatchRetryType.CountedRetry"/>.</summary>
public delegate void RunJobRetryDelegate<T>(IReadOnlyList<T> jobs, Action<bool> callbackWithRetry);
