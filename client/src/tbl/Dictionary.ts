/** 5 and "5" are different keys. */
export type Key = number | string;

/**
 * A keyed store in order of first insertion. Its JSON is its stored form, and owners of a stored
 * one edit both arrays directly, so it keeps no index that could fall behind them.
 */
export class Dictionary<K extends Key = Key, V = unknown> {
  _keys: K[] = [];
  _values: V[] = [];

  get keys(): K[] {
    return this._keys;
  }

  get values(): V[] {
    return this._values;
  }

  getKeys(): K[] {
    return this._keys;
  }

  getValues(): V[] {
    return this._values;
  }

  get(key: K): V | undefined {
    const at = this._keys.indexOf(key);
    return at < 0 ? undefined : this._values[at];
  }

  /** A key that is there already keeps its place. */
  set(key: K, value: V): void {
    const at = this._keys.indexOf(key);
    if (at < 0) {
      this._keys.push(key);
      this._values.push(value);
    } else {
      this._values[at] = value;
    }
  }

  /** Takes over two arrays of equal length. */
  setArr(keys: K[], values: V[]): void {
    this._keys = keys;
    this._values = values;
  }
}

/** A sheet's dictionary: large, and changed through its own operations alone. */
export class IndexedDictionary<K extends Key = Key, V = unknown> extends Dictionary<K, V> {
  #index = new Map<K, V>();

  override get(key: K): V | undefined {
    return this.#index.get(key);
  }

  override set(key: K, value: V): void {
    if (this.#index.set(key, value).size > this._keys.length) {
      this._keys.push(key);
      this._values.push(value);
    } else {
      super.set(key, value);
    }
  }

  override setArr(keys: K[], values: V[]): void {
    super.setArr(keys, values);
    this.#index = new Map(keys.map((key, i) => [key, values[i]]));
  }
}
