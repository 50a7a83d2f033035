/** What the server is being asked for, one by one or all at once: of each it is asked only once. */
export class UnderWay extends Set<string> {
  /** `send` gets those that are left to ask for, and what is to run when that has been answered. */
  ask(wanted: readonly string[], send: (left: string[], end: () => void) => boolean): void {
    const left = wanted.filter((one) => !this.has(one));
    if (left.length === 0) return;
    const end = () => left.forEach((one) => this.delete(one));
    for (const one of left) this.add(one);
    if (!send(left, end)) end();
  }
}
