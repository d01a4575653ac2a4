using System.Reflection;

namespace Lexaloo.App;

/// <summary>A value as it was written for a field, to see whether what it names exists.</summary>
internal sealed record WrittenValue(PropertyInfo Field, object Owner, string Text, Place Place);
