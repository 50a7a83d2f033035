/**
 * A player can follow one letter. If he agrees to another before the first is answered, he goes there
 * when that one leads nowhere.
 */
export class LetterChoice {
  private followed: string | undefined;
  private next: (() => unknown) | undefined;

  /** Whether he follows this one now. `follow` takes it up later. */
  take(GUID: string, follow: () => unknown): boolean {
    if (this.followed !== undefined) {
      if (GUID !== this.followed) this.next = follow;
      return false;
    }
    this.followed = GUID;
    return true;
  }

  /** The letter that he follows has been answered. */
  end(leadsNowhere: boolean): void {
    const { next } = this;
    this.followed = this.next = undefined;
    if (leadsNowhere) next?.();
  }
}
