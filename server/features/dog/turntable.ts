/*
 * Turns the dog's wheel for payment and hands out the gifts of its milestones. Each turn reads and
 * rewrites the player's own wheel state, so the turns of one request run in sequence and each sees
 * what the one before it left. The turns also add to `ptAddNum`, which a claimed milestone draws
 * down.
 */
import {
  afterHit,
  surePrize,
  weightOn,
  whyNoWheelGift,
} from "../../../client/src/module/VQDogHouse/rules";
import {
  type ItemPair,
  VQPartnerTurntableAddTbl,
  VQPartnerTurntableTbl,
} from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { drawRow, grant, pay, times } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { playerState } from "../../state";

/** `misses`: turns since each kind last came. */
const wheelOf = playerState("dogTurntable", () => ({
  turns: 0,
  misses: {} as Record<string, number>,
}));

/** Pays for the turns and gives what they hit. */
export function turnWheel(player: Player, turns: number) {
  const inv = pay(player, times(VQPartnerTurntableTbl.rows[0].cost, turns));
  const rows = Array.from({ length: turns }, () => turn(player));
  const prizes = rows.flatMap(({ reward }): ItemPair[] => reward);
  inv.addInv(grant(player, prizes), false);
  player.data.vq_partner.ptAddNum += turns;
  return { inv, rows: rows.map(({ id }) => id) };
}

function turn(player: Player): VQPartnerTurntableTbl {
  const wheel = wheelOf(player);
  wheel.turns++;
  const special = surePrize(wheel.turns);
  if (special?.if_reset) wheel.turns = 0;
  const slots = VQPartnerTurntableTbl.rows.map((row) => ({
    row,
    weight: weightOn(row, wheel.misses),
  }));
  // A sure prize goes before luck; the weights decide only when it names no row.
  const hit =
    VQPartnerTurntableTbl.getCfg(special?.must_id ?? 0) ?? drawRow(player.chance, slots).row;
  wheel.misses = afterHit(hit, wheel.misses);
  return hit;
}

export function claimMilestone(player: Player, ptAddId: number) {
  const dog = player.data.vq_partner;
  // A repeated request still carries the old id and is refused, since the first one moved
  // `ptAddId` on.
  if (ptAddId !== dog.ptAddId) refuse(Refused.Outdated);
  const next = VQPartnerTurntableAddTbl.getNextCfg(dog.ptAddId) ?? refuse(Refused.AlreadyClaimed);
  refuseIf(whyNoWheelGift(dog));
  dog.ptAddId = next.id;
  // Only the milestone's count is taken off: of 120 turns, a count of 100 leaves 20 towards the
  // next.
  dog.ptAddNum -= next.count;
  return grant(player, next.reward);
}
