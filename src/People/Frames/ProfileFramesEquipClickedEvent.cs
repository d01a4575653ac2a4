namespace Lexaloo.People;

/// <summary>The player wears another frame.</summary>
public sealed class ProfileFramesEquipClickedEvent : SingletonEvent<ProfileFramesEquipClickedEvent>;
