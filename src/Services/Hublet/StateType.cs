namespace Brisko.Plenk.Services.Hublet;

/// <summary>What the client is doing. States without a wait are left before the lock is.</summary>
internal enum StateType
{
    Idle,
    InitiateConnection,
    Connecting,
    Connected,
    DisconnectWithoutRetry,
    CheckMaxConnectionAttempts,
    ReconnectAfterDelay,
    InitiateCreateSession,
    CheckMaxSessionAttempts,
    DisconnectWithRetry,
    WaitingForSessionResponse,
    SessionEstablished,
    Disposed,
}
