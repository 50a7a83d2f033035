import { VQPartnerTurntableSpecialTbl, VQPartnerTurntableTbl } from "../../tbl";
import { afterHit, type Misses, surePrize, weightOn } from "./rules";

/** So unlikely a course of the wheel changes no figure that is shown. */
const UNLIKELY = 1e-5;

/** Where the wheel may stand between two turns. */
interface Stand {
  readonly misses: Misses;
  readonly chances: Chances;
  /** Where a hit of each kind leads. */
  readonly next: (Stand | undefined)[];
  /** How likely it stands here before this turn, and after it. */
  now: number;
  then: number;
}

interface Chances {
  readonly ofRows: readonly number[];
  readonly ofKinds: readonly number[];
}

/**
 * The share of all turns that each row gets in the long run, with the sure ones. A phone must not take
 * long for it: the courses of all turns lead over the same thousand stands, and each is judged once.
 */
export function wheelShares(): Map<VQPartnerTurntableTbl, number> {
  const { rows } = VQPartnerTurntableTbl;
  const whole =
    VQPartnerTurntableSpecialTbl.getAllCfg().find(({ if_reset }) => if_reset)?.number ?? 1;
  // One row stands for its kind: what comes after a turn depends on no more.
  const kinds = [...new Map(rows.map((row) => [row.type, row])).values()];

  const chancesOf = (weights: readonly number[]): Chances => {
    const all = sum(weights);
    const ofRows = weights.map((weight) => weight / all);
    const ofKind = ({ type }: VQPartnerTurntableTbl) =>
      sum(ofRows.filter((_, at) => rows[at].type === type));
    return { ofRows, ofKinds: kinds.map(ofKind) };
  };

  const stands = new Map<string, Stand>();
  const standAt = (misses: Misses): Stand => {
    const weights = rows.map((row) => weightOn(row, misses));
    const key = weights.join();
    const known = stands.get(key);
    if (known) return known;
    const stand = { misses, chances: chancesOf(weights), next: [], now: 0, then: 0 };
    stands.set(key, stand);
    return stand;
  };

  const shares = rows.map(() => 0);
  const start = standAt({});
  start.now = 1;
  let likely = [start];
  // The first round comes from nowhere, and only leads to the second.
  for (let turn = 1; turn <= 2 * whole; turn++) {
    const sure = VQPartnerTurntableTbl.getCfg(surePrize(((turn - 1) % whole) + 1)?.must_id ?? 0);
    const sureChances = sure && chancesOf(rows.map((row) => Number(row === sure)));
    const reached: Stand[] = [];
    for (const { misses, chances, next, now } of likely) {
      // Plain loops: a hundred thousand closures would keep the collector busy.
      const { ofRows, ofKinds } = sureChances ?? chances;
      if (turn > whole)
        for (let row = 0; row < rows.length; row++) shares[row] += (now * ofRows[row]) / whole;
      for (let kind = 0; kind < kinds.length; kind++) {
        const share = now * ofKinds[kind];
        if (share < UNLIKELY) continue;
        const stand = (next[kind] ??= standAt(afterHit(kinds[kind], misses)));
        if (stand.then === 0) reached.push(stand);
        stand.then += share;
      }
    }
    const known = sum(reached.map(({ then }) => then));
    for (const stand of reached) {
      stand.now = stand.then / known;
      stand.then = 0;
    }
    likely = reached;
  }
  return new Map(rows.map((row, at) => [row, shares[at]]));
}

const sum = (numbers: readonly number[]): number => numbers.reduce((all, one) => all + one, 0);
