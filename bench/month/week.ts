/** What has its day of the week: Wednesday's team, and the forbidden land's maze on Saturday. */
import { eCmdType } from "../../client/message/commands";
import { eTeambattleType, eTeamtype, RestrictGridContent } from "../../client/message/enums";
import {
  mazeCellXy,
  OpenRestrictGridC2GS,
  OpenRestrictGridGS2C,
  RestrictUserData,
} from "../../client/message/game/RestrictMsg";
import {
  guardFightId,
  neighboursOf,
  START_CELL,
} from "../../client/src/module/VQRestrictArea/rules";
import { VQTeamTreasureTbl } from "../../client/src/tbl";
import { fight } from "./explore";
import type { Phone } from "./Phone";

/** By then a team has been found, has fought all waves, and has turned its cards. */
const TEAM_SECONDS = 900;

/** The furthest dungeon that lets him in, with whoever is found. */
export function playInTeam(phone: Phone): void {
  const { lingjing } = eTeambattleType;
  const gates = VQTeamTreasureTbl.getAllCfg()
    .filter(({ unlock_level }) => unlock_level <= phone.data.shipGrade)
    .toReversed();
  const seek = ({ mainland, fightType }: VQTeamTreasureTbl) =>
    phone.ask(eCmdType.teamAutoMatch, [lingjing, mainland, fightType]);
  if (!gates.some(seek)) return;

  let answered = "";
  for (let waited = 0; waited < TEAM_SECONDS; waited++) {
    phone.world.pass(1);
    const match = phone.told<{ endTime: number }>(eCmdType.teamMatchInfo);
    if (match && answered !== `${match.endTime}` && match.endTime > phone.now) {
      answered = `${match.endTime}`;
      phone.ask(eCmdType.teamMatchAnswer, [1]);
    }
    if (waited % 10 > 0 || !phone.ask(eCmdType.teamOnlineInfo)) continue;
    const room = phone.told<{ GUID: string }>(eCmdType.teamOnlineInfo);
    const run = phone.told<{ fightLine: unknown[] }>(eCmdType.teamOnlineInfo, 1);
    if (room && run && phone.ask(eCmdType.teamFanpai, [1, 0], [room.GUID])) return;
    if (room && run) phone.ask(eCmdType.teamWaveSeen, [run.fightLine.length]);
    else if (room) phone.ask(eCmdType.teamReady, [1], [room.GUID]);
  }
  throw new Error("no team has come home");
}

/** Cell by cell, the nearest unknown one first, until the dog is tired. */
export function searchMaze(phone: Phone): void {
  const beaten = new Set<number>();
  for (;;) {
    const maze = phone.heard(RestrictUserData);
    const here = maze?.layerArr.at(maze.myLayer);
    if (!maze || !here) return;
    const opened = Object.keys(here.openedGrid).map(Number);
    const cell = nextCell(here.currPosIndex, opened, beaten);
    const layer = cell === undefined ? maze.myLayer + 1 : maze.myLayer;
    const [x, y] = mazeCellXy(cell ?? START_CELL);
    if (!phone.send(OpenRestrictGridC2GS.with({ layer, x, y }))) return;
    const { content = 0 } = phone.heard(OpenRestrictGridGS2C) ?? {};
    if (cell === undefined || opened.includes(cell) || content !== RestrictGridContent.Fight)
      continue;
    if (!fight(phone, eTeamtype.wangWangMaze, guardFightId(layer, cell))) beaten.add(cell);
  }
}

/** The first step on the shortest way to a cell that nobody has opened; none when all are open. */
function nextCell(from: number, opened: number[], barred: ReadonlySet<number>): number | undefined {
  const firstStep = new Map([[from, from]]);
  for (const cell of firstStep.keys()) {
    if (cell !== from && !opened.includes(cell)) return firstStep.get(cell);
    for (const next of neighboursOf(cell))
      if (!firstStep.has(next) && !barred.has(next))
        firstStep.set(next, cell === from ? next : firstStep.get(cell)!);
  }
  return undefined;
}
