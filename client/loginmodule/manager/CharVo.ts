/** A role as the server choice keeps it, read from a role line. */
export class CharVo {
  readonly charIndex: number;
  readonly charName: string;
  readonly head: number;
  readonly frame: number;
  readonly rank: number;
  readonly serverID: number;
  readonly offlineTime: number;
  readonly ID: number;

  constructor(line: string) {
    const fields = line.split(" ");
    // A field of 0 takes its default too.
    const number = (at: number, otherwise: number) => Number(fields[at]) || otherwise;
    this.charIndex = number(0, 0);
    this.charName = fields[1] ?? "";
    this.head = number(2, 1);
    this.frame = number(3, 1);
    this.rank = number(4, 1);
    this.serverID = number(5, 1);
    this.offlineTime = number(6, 0);
    this.ID = number(7, 0);
  }
}
