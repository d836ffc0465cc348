using System;
using System.Collections.Generic;

namespace Quellin.Halvex.Core;

public sealed class PropertyUpdatedEventArgs<TProp>(TProp property) : EventArgs
{
    public TProp Property => property;
}

/// <summary>Notifies listeners of changed properties.</summary>
/// <typeparam name="TProp">The type that identifies a property.</typeparam>
public sealed class PropertyUpdatedNotifier<TProp>
{
    public event EventHandler<PropertyUpdatedEventArgs<TProp>>? PropertyUpdated;

    public bool TryNotifyPropertyUpdated<TType>(ref TType current, TType value, TProp property)
    {
        if (EqualityComparer<TType>.Default.Equals(current, value)) return false;
        current = value;
        NotifyPropertyUpdated(property);
        return true;
    }

    public void NotifyPropertyUpdated(TProp property) => PropertyUpdated?.Invoke(this, new(property));
}
