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

/**
 * A sheet's dictionary: large, and changed through its own operations alone. Most sheets come with
 * rising ids, which can be searched as they stand: their index holds only what has been found.
 */
export class IndexedDictionary<K extends Key = Key, V = unknown> extends Dictionary<K, V> {
  #index = new Map<K, V>();
  #isRising = true;
  #highest = -Infinity;

  override get(key: K): V | undefined {
    const value = this.#index.get(key);
    return value === undefined && this.#isRising ? this.search(key) : value;
  }

  override set(key: K, value: V): void {
    if (this.#isRising && typeof key === "number" && key > this.#highest) {
      this.#highest = key;
    } else {
      if (this.#isRising) this.indexAll();
      const isNew = this.#index.set(key, value).size > this._keys.length;
      if (!isNew) return super.set(key, value);
    }
    this._keys.push(key);
    this._values.push(value);
  }

  override setArr(keys: K[], values: V[]): void {
    super.setArr(keys, values);
    this.indexAll();
  }

  private search(key: K): V | undefined {
    let [low, high] = [0, this._keys.length - 1];
    while (low < high) {
      const middle = (low + high) >> 1;
      if (this._keys[middle] < key) low = middle + 1;
      else high = middle;
    }
    if (high < 0 || this._keys[low] !== key) return undefined;
    this.#index.set(key, this._values[low]);
    return this._values[low];
  }

  private indexAll(): void {
    this.#index.clear();
    this._keys.forEach((key, i) => this.#index.set(key, this._values[i]));
    this.#isRising = false;
  }
}
