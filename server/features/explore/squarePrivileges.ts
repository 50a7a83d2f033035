/*
 * Applies the open privileges of the privilege table to a square step's drops. Which of them work
 * depends on one running total of steps per player, kept in `stepsOf`. `privilegedLoot` reads that
 * total while a step is being taken, and `countPrivilegeStep` raises it afterwards and tells the
 * client.
 */
import { eCmdType } from "../../../client/message/commands";
import type { PlazaPrivilegeData } from "../../../client/message/commands/exploration";
import { ePlazaPrivilegeType } from "../../../client/message/enums";
import { toJson } from "../../../client/message/json";
import { privilegeStepsLeft } from "../../../client/src/module/fakeWorld/rules";
import { type ItemKey, type ItemPair, VQExplorePrivilegeTbl } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { playerState } from "../../state";
import { magnified } from "./steps";

const MAGNIFIES: Record<number, ItemKey | undefined> = {
  [ePlazaPrivilegeType.coins]: "MONEY",
  [ePlazaPrivilegeType.food]: 501,
  [ePlazaPrivilegeType.exp]: 101,
};

/** The steps of all his squares. One at a higher speed is still one. */
const stepsOf = playerState("squarePrivileges", () => ({ total: 0 }));

const openRows = () => VQExplorePrivilegeTbl.rows.filter(({ open }) => open);

export function privilegesOf(player: Player): PlazaPrivilegeData {
  const { total } = stepsOf(player);
  // Keyed by type, so of two open rows with the same type the later one would stand.
  return { privile: Object.fromEntries(openRows().map(({ id, type }) => [type, [id, total, 0]])) };
}

/** What the privileges that work now make of a step's drops. */
export function privilegedLoot(player: Player, drawn: ItemPair[]): ItemPair[] {
  const { total } = stepsOf(player);
  const working = openRows().filter((row) => privilegeStepsLeft(row, total) > 0);
  // With a magnification of 15000, 7 coins become 10, rounded down. A drop that no working
  // privilege covers keeps its amount.
  const raised = drawn.map((pair) =>
    magnified(pair, working.find(({ type }) => MAGNIFIES[type] === pair[0])?.magnification),
  );
  // These rewards are added once a step, whatever the speed.
  return [...raised, ...working.flatMap(({ reward }) => reward ?? [])];
}

export function countPrivilegeStep(player: Player): void {
  // Raised after the loot is drawn, so a step still profits from a privilege that ends with it.
  stepsOf(player).total++;
  player.push(eCmdType.plazaPrivilegeInfo, { texts: [toJson(privilegesOf(player))] });
}
