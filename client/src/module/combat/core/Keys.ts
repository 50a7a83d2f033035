/** Which keys are held, by their `KeyboardEvent.key` in lower case. */
export class Keys {
  static readonly CONTROL = "control";
  static readonly SHIFT = "shift";
  static readonly Y = "y";
  static readonly Z = "z";

  private readonly held = new Set<string>();
  private readonly pressed = new Set<string>();

  isDown(key: string): boolean {
    return this.held.has(key);
  }

  /** Whether the key went down in this frame. */
  hasDownEvent(key: string): boolean {
    return this.pressed.has(key);
  }

  onKeyDown({ key }: { key: string }): void {
    this.held.add(key.toLowerCase());
    this.pressed.add(key.toLowerCase());
  }

  onKeyUp({ key }: { key: string }): void {
    this.held.delete(key.toLowerCase());
  }

  /** For a page that is left: it never hears of the keys that are let go elsewhere. */
  letGo(): void {
    this.held.clear();
  }

  endFrame(): void {
    if (this.pressed.size > 0) this.pressed.clear();
  }
}
