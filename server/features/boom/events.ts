/** What a quick exploration turns up beside its loot. */
import { BoomHintData, BoomRouletteData } from "../../../client/message/vq/VQExploreProgressMsg";
import {
  type BoomEvent,
  boomEvent,
  BoomEventType,
  BoomHintType,
  GRADES_A_TITLE,
} from "../../../client/src/module/VQMain/boom/rules";
import {
  VQBoomBoxTbl,
  VQBoomHintTbl,
  VQBoomRateTbl,
  VQBoomSpecialTbl,
} from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { drawByWeights, grant } from "../../players";
import { playerState } from "../../state";

/**
 * One running number for each player, shared by roulettes and hints, so no two of his events get
 * the same guid: boom1, then boom2.
 */
const guids = playerState("boomGuids", () => ({ next: 1 }));

/** `nth` counts the spends of the day: some of them have a fixed event. Rewards are booked. */
export function drawEvent(player: Player, nth: number, now: number): BoomEvent {
  const { shipGrade, cLv, z7z8Data } = player.data;
  // Takes the last row in table order that the ship's grade has reached, so the rows must rise by
  // playlevel. With levels 1, 10 and 20, a ship at 12 gets the grade of the second.
  const grade = VQBoomHintTbl.rows.findLast((row) => row.playlevel <= shipGrade)?.grade ?? 1;
  const draw = <Row extends { rate: number }>(rows: readonly Row[]) =>
    drawByWeights(
      player.chance,
      rows,
      rows.map(({ rate }) => rate),
    );
  // A fixed event goes before the draw, and if_open is not asked of it.
  const special = VQBoomSpecialTbl.rows.find((row) => row.grade === grade && row.boom_time === nth);
  const row =
    special ?? draw(VQBoomRateTbl.rows.filter((one) => one.grade === grade && one.if_open));
  const type: BoomEventType = row.type;

  // A row with its own reward ends here, whatever its type, and uses up no guid.
  if (row.reward) return boomEvent(type, { inv: grant(player, row.reward) });
  if (type === BoomEventType.Box) {
    const box = draw(VQBoomBoxTbl.rows.filter(({ playlevel }) => playlevel <= shipGrade));
    return boomEvent(type, { inv: grant(player, [[box.item_id, 1]]) });
  }
  const guid = `boom${guids(player).next++}`;
  if (type === BoomEventType.Roulette) {
    // Title and grade are packed into one number, which later picks the rows of prizes. The
    // roulette thus keeps the standing at which it was found, even if the player rises before
    // turning it.
    z7z8Data.boomData.rouletteArr.push(
      BoomRouletteData.with({ guid, cLv: cLv * GRADES_A_TITLE + grade }),
    );
    return boomEvent(type, { rouletteGuid: guid });
  }
  // A hint event draws from all the hints of the grade; the other types that get this far draw
  // only from the bosses.
  const hints = VQBoomHintTbl.rows.filter(
    (one) => one.grade === grade && (type === BoomEventType.Hint || one.type === BoomHintType.Boss),
  );
  // A fixed event may name its hint; when no row is found for it, one is drawn.
  const hint = VQBoomHintTbl.getCfg(special?.hint_id ?? 0) ?? draw(hints);
  // The end time is fixed now, and the hint stays in the player's data until it is dropped.
  z7z8Data.boomData.hintArr.push(
    BoomHintData.with({ guid, cfgId: hint.id, eT: now + hint.last_time }),
  );
  return boomEvent(type, { hintId: hint.id, hintGuid: guid });
}
