using System.Collections;

namespace Lumavale.Utilities;

/// <summary>
/// Keeps items to use them again. They are all in one list, those in use first; the one that came back last is handed out next. Listeners must not change
/// the pool.
/// </summary>
public sealed class ObjectPool<T> : IEnumerable<T>, IDisposable where T : class
{
    readonly List<T> itemPool = [];
    readonly Func<T> onCreateItem;
    bool isDisposed;

    public ObjectPool(Func<T> onCreate, Action<T>? onEnabled = null, Action<T>? onDisabled = null, Action<T>? onDestroy = null, int poolLimit = -1)
    {
        ArgumentNullException.ThrowIfNull(onCreate);
        onCreateItem = onCreate;
        OnEnabled = onEnabled;
        OnDisabled = onDisabled;
        OnDestroy = onDestroy;
        PoolLimit = poolLimit;
    }

    /// <summary>Raised when an item is handed out.</summary>
    public event Action<T>? OnEnabled;

    /// <summary>Raised when an item has come back.</summary>
    public event Action<T>? OnDisabled;

    /// <summary>Raised when the pool gives up an item for good.</summary>
    public event Action<T>? OnDestroy;

    /// <summary>The number of items in use.</summary>
    public int AliveObjects { get; private set; }

    /// <summary>The most items there can be; below 0 there is no limit.</summary>
    public int PoolLimit { get; set; }

    public bool HasRoom => PoolLimit < 0 || AliveObjects < PoolLimit;

    /// <summary>The items in use, by index.</summary>
    public T this[int index]
    {
        get
        {
            ObjectDisposedException.ThrowIf(isDisposed, this);
            return index < AliveObjects ? itemPool[index] : throw new IndexOutOfRangeException();
        }
    }

    /// <summary>Hands out an item. False, with an error in the log, when the pool is full.</summary>
    public bool GetNextItem(out T? item)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        item = null;
        if (AliveObjects == itemPool.Count)
        {
            if (!HasRoom)
            {
                EngineLog.Error($"Unable to create a new pool entry for use. The pool has reached the maximum size of {PoolLimit}");
                return false;
            }
            itemPool.Add(onCreateItem() ?? throw new InvalidOperationException($"Unable to create a new item of type {typeof(T).Name} for the pool"));
        }
        item = itemPool[AliveObjects];
        OnEnabled?.Invoke(item);
        AliveObjects++;
        return true;
    }

    /// <summary>Hands out or takes back items until <paramref name="count"/> are in use. False, with an error in the log, when that is more than the limit.</summary>
    public bool BatchSetAlive(int count)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        if (PoolLimit >= 0 && count > PoolLimit)
        {
            EngineLog.Error($"Unable to set the pool alive count to {count} as the maximum allowed size is {PoolLimit}");
            return false;
        }
        while (AliveObjects < count) GetNextItem(out _);
        while (AliveObjects > count) Return(AliveObjects - 1);
        return true;
    }

    /// <summary>Takes an item back; false when it isn't in use here.</summary>
    public bool ReturnItem(T? item)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        int index = itemPool.FindIndex(0, AliveObjects, other => ReferenceEquals(other, item));
        if (index >= 0) Return(index);
        return index >= 0;
    }

    /// <summary>Takes back all items in use that fit; false when there were none.</summary>
    public bool ReturnItems(Predicate<T> criteria)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        int before = AliveObjects;
        for (int i = 0; i < AliveObjects;)
        {
            if (criteria(itemPool[i])) Return(i);
            else i++;
        }
        return AliveObjects < before;
    }

    /// <summary>Takes all items back and, with <paramref name="destroyItems"/>, gives them up for good.</summary>
    public void ResetPool(bool destroyItems = false)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        if (!destroyItems)
        {
            BatchSetAlive(0);
            return;
        }
        for (int i = 0; i < itemPool.Count; i++)
        {
            if (i < AliveObjects) OnDisabled?.Invoke(itemPool[i]);
            OnDestroy?.Invoke(itemPool[i]);
        }
        itemPool.Clear();
        AliveObjects = 0;
    }

    /// <summary>The first item in use that fits.</summary>
    public T? Find(Predicate<T> criteria, int startIndex = 0)
    {
        int index = FindIndex(criteria, startIndex);
        return index >= 0 ? itemPool[index] : null;
    }

    public int FindIndex(Predicate<T> criteria, int startIndex = 0)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        return itemPool.FindIndex(Math.Min(startIndex, AliveObjects), Math.Max(0, AliveObjects - startIndex), criteria);
    }

    /// <summary>The items in use.</summary>
    public IEnumerator<T> GetEnumerator()
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        for (int i = 0; i < AliveObjects; i++) yield return itemPool[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void Dispose()
    {
        if (isDisposed) return;
        ResetPool(destroyItems: true);
        isDisposed = true;
    }

    /// <summary>Takes an item back. It is swapped with the last one in use, so that those in use stay together.</summary>
    void Return(int index)
    {
        var item = itemPool[index];
        AliveObjects--;
        (itemPool[index], itemPool[AliveObjects]) = (itemPool[AliveObjects], item);
        OnDisabled?.Invoke(item);
    }
}
