/*
 * Turns one text from a wired call into a typed write on an animator parameter. Split cuts the
 * text and finds the parameter, whose kind then decides how the value is parsed and which animator
 * call is made. The bool methods take a bare name and check it through FindBool instead. Whole
 * numbers go through SetInt, which also tells the listener. Bad input is logged and leaves the
 * animator as it was, while an animator that is missing or on an inactive object makes calls end
 * without a log.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Sets parameters of an animator from wired calls, which give one text: "Speed 1.5".</summary>
public sealed class AnimatorParameterSetter : Component
{
    [Set]
    public Animator? Animator { get; set; }

    /// <summary>Hears of each change of a whole number: its name, the new value and the old one.</summary>
    public Action<string, int, int>? OnIntParamChanged { get; set; }

    private string TraceSource => GameHelper.TraceSource(Object);

    /// <summary>
    /// The parameter's own kind picks the parser, not the look of the text. "Speed 1.5" sets 1.5 on
    /// a Float, but on an Int the parse fails and the default branch logs it.
    /// </summary>
    public void SetParameterValue(string paramAndValue)
    {
        if (Split(paramAndValue) is not var (parameter, value))
            return;
        switch (parameter.Kind)
        {
            case ParameterKind.Float when TryNumber(value, out var number):
                Animator!.Set(parameter.Name, number);
                break;
            case ParameterKind.Int when int.TryParse(value, CultureInfo.InvariantCulture, out var number):
                SetInt(parameter, number);
                break;
            case ParameterKind.Bool when bool.TryParse(value, out var isOn):
                Animator!.Set(parameter.Name, isOn);
                break;
            // A trigger takes a bool as well: "Jump true" fires it, and "Jump false" takes back a
            // firing.
            case ParameterKind.Trigger when bool.TryParse(value, out var isOn):
                if (isOn)
                    Animator!.Fire(parameter.Name);
                else
                    Animator!.Reset(parameter.Name);
                break;
            default:
                LogParseError(parameter, value);
                break;
        }
    }

    /// <summary>
    /// Adds to a number instead of replacing it; a negative value subtracts. The flag only decides
    /// whether a missing parameter is logged, since Split hands it on to Find.
    /// </summary>
    public void IncrementValue(string paramAndValue, bool showLogErrors)
    {
        if (Split(paramAndValue, showLogErrors) is not var (parameter, value))
            return;
        // Bool and Trigger have nothing to add to, so they are turned away before the value is
        // parsed. An Int takes the parsed float cut towards zero: 5 with "Count 1.7" becomes 6,
        // and with "Count -1.7" becomes 4.
        if (parameter.Kind is ParameterKind.Bool or ParameterKind.Trigger)
            LogTypeError(parameter, ParameterKind.Float);
        else if (!TryNumber(value, out var number))
            LogParseError(parameter, value);
        else if (parameter.Kind == ParameterKind.Int)
            SetInt(parameter, Animator!.GetInt(parameter.Name) + (int)number);
        else
            Animator!.Set(parameter.Name, Animator.GetFloat(parameter.Name) + number);
    }

    /// <summary>
    /// The result tells whether the parameter was set, not its new state. FindBool has to come
    /// first, because GetBool may only be asked for a parameter known to be a Bool.
    /// </summary>
    public bool ToggleBoolParameter(string parameterName) =>
        FindBool(parameterName) && SetBoolValue(parameterName, !Animator!.GetBool(parameterName));

    public bool SetBoolTrue(string parameterName) => SetBoolValue(parameterName, true);

    public bool SetBoolFalse(string parameterName) => SetBoolValue(parameterName, false);

    public bool SetBoolValue(string parameterName, bool value)
    {
        if (!FindBool(parameterName))
            return false;
        Animator!.Set(parameterName, value);
        return true;
    }

    /// <summary>
    /// The invariant culture keeps "1.5" readable on devices that write a decimal comma. Thousands
    /// separators aren't allowed, so "1,5" fails rather than becoming 15.
    /// </summary>
    private static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    private void SetInt(AnimatorParameter parameter, int value)
    {
        // The old value must be read before the write, or the listener would get the new one
        // twice. Listeners are also called when both are equal.
        var old = Animator!.GetInt(parameter.Name);
        Animator.Set(parameter.Name, value);
        OnIntParamChanged?.Invoke(parameter.Name, value, old);
    }

    private bool FindBool(string name)
    {
        if (Find(name) is not { } parameter)
            return false;
        if (parameter.Kind == ParameterKind.Bool)
            return true;
        LogTypeError(parameter, ParameterKind.Bool);
        return false;
    }

    /// <summary>
    /// Gives null when there is nothing to act on, so callers can simply return. A result also
    /// means that Animator isn't null, which is what their "Animator!" relies on.
    /// </summary>
    private (AnimatorParameter Parameter, string Value)? Split(string paramAndValue, bool logsMissing = true)
    {
        if (Animator.OrNull() is not { Object.IsActive: true })
            return null;
        // Exactly one space is allowed: "Speed  1.5" with two gives three pieces and is refused.
        // "Speed " gives a name and an empty value, which passes here and fails later at the
        // parse.
        if (string.IsNullOrEmpty(paramAndValue) || paramAndValue.Split(' ') is [var name, var value] is false)
        {
            Log<AnimatorParameterSetter>.Error(
                "ParamValueFormatError | paramAndValue='{0}'. paramAndValue has invalid number of spaces. Format should be '<ParameterName><space><ParameterValue>' | '{1}'",
                paramAndValue,
                TraceSource
            );
            return null;
        }
        return Find(name, logsMissing) is { } parameter ? (parameter, value) : null;
    }

    private AnimatorParameter? Find(string name, bool logsMissing = true)
    {
        // Checked here too, because FindBool comes without going through Split. Names are compared
        // exactly, with upper and lower case told apart.
        if (Animator.OrNull() is not { Object.IsActive: true } animator)
            return null;
        var found = animator.Parameters.FirstOrDefault(parameter => parameter.Name == name);
        if (found is null && logsMissing)
            Log<AnimatorParameterSetter>.Error(
                "ParamMissingError | Animator has no '{0}' parameter | '{1}'",
                name,
                TraceSource
            );
        return found;
    }

    private void LogParseError(AnimatorParameter parameter, string value) =>
        Log<AnimatorParameterSetter>.ErrorParams(
            "ParamParseError | Animator passed an invalid value '{0}' for '{1}' {2} parameter | '{3}'",
            value,
            parameter.Name,
            parameter.Kind,
            TraceSource
        );

    private void LogTypeError(AnimatorParameter parameter, ParameterKind wanted) =>
        Log<AnimatorParameterSetter>.Error(
            "ParamTypeError | Animator parameter '{0}' is not a {1} | '{2}'",
            parameter.Name,
            wanted,
            TraceSource
        );
}
