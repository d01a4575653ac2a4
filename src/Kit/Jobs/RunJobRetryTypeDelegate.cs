namespace Brisko.Core.Util;

/// <summary>Starts the work on a batch and calls back once, from any thread, when it is finished.</summary>
public delegate void RunJobRetryTypeDelegate<T>(IReadOnlyList<T> jobs, Action<BatchRetryType> callbackWithRetry);
