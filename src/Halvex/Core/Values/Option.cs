using System;
using System.Collections;
using System.Collections.Generic;

namespace Quellin.Halvex.Core;

public interface IOption : IEnumerable
{
    bool IsEmpty { get; }
}

/// <summary>
/// An optional value. Two options are equal if their values are, so an empty one equals one that has the default value;
/// <see cref="Contains(T)"/> distinguishes them.
/// </summary>
public readonly struct Option<T>(bool isSet, T? value) : IOption, IEnumerable<T>, IEquatable<Option<T>>
{
    public bool IsSet => isSet;
    public T? Value => value;
    public bool IsEmpty => !isSet;
    public T? ValueOrDefault => isSet ? value : default;

    public static IEqualityComparer<Option<T>> ValueComparer => EqualityComparer<Option<T>>.Default;

    /// <summary>The option isn't empty, even if the value is null.</summary>
    public static Option<T> Some(T value) => new(true, value);

    public static Option<T> None() => default;
    public static Option<T> Create(T? value) => value is null ? None() : Some(value);

    public T ValueOrElse(T fallback) => isSet ? value! : fallback;
    public Option<TU> Map<TU>(Func<T, TU> mapper) => isSet ? Option<TU>.Some(mapper(value!)) : default;
    public Option<TU> FlatMap<TU>(Func<T, Option<TU>> mapper) => isSet ? mapper(value!) : default;

    public Option<TU> FlatLookup<TU>(IDictionary<T, TU>? dictionary) =>
        isSet && dictionary != null && dictionary.TryGetValue(value!, out var found) ? Option<TU>.Some(found) : default;

    public bool Exists(Func<T, bool> predicate) => isSet && predicate(value!);
    public bool Contains(Func<T, bool> predicate) => Exists(predicate);
    public bool Contains(T? expectedValue) => isSet && Equals(value, expectedValue);
    public Option<T> Filter(Func<T, bool> predicate) => Exists(predicate) ? this : default;

    public IEnumerator<T> GetEnumerator()
    {
        if (IsSet) yield return Value!;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool Equals(Option<T> other) => EqualityComparer<T?>.Default.Equals(value, other.Value);
    public override bool Equals(object? obj) => obj is Option<T> other && Equals(other);
    public override int GetHashCode() => value?.GetHashCode() ?? 0;
    public override string ToString() => isSet ? $"Some({value})" : "None";

    public static bool operator ==(Option<T> left, Option<T> right) => left.Equals(right);
    public static bool operator !=(Option<T> left, Option<T> right) => !left.Equals(right);
}

public static class OptionExtensions
{
    public static IEnumerable<T> Flatten<T>(this IEnumerable<Option<T>> options)
    {
        foreach (var option in options)
            if (option.IsSet)
                yield return option.Value!;
    }

    public static IEnumerable<KeyValuePair<T, TU>> FlattenValues<T, TU>(this IEnumerable<KeyValuePair<T, Option<TU>>> pairs)
    {
        foreach (var (key, option) in pairs)
            if (option.IsSet)
                yield return new(key, option.Value!);
    }

    public static Option<T> FirstOption<T>(this IEnumerable<T>? collection)
    {
        foreach (var item in collection ?? []) return Option<T>.Create(item);
        return default;
    }
}
