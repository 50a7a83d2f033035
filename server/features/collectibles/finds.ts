/** Where collectibles come from while exploring. */
import { FunctionOpenType } from "../../../client/message/enums";
import {
  type ItemPair,
  VQCollectibleInfoTbl,
  VQCollectibleTbl,
  VQCollectibleVolumeTbl,
} from "../../../client/src/tbl";
import { clamp } from "../../../engine/core";
import type { Player } from "../../Player";
import { drawByPairs } from "../../players";
import { collectiblesChance } from "../../players/collectibles";
import { hasEarnedFunction } from "../../players/functions";
import { sendMail } from "../mails";

const FIND_CHANCE = 0.03;
/** Quality codes and their shares. */
const QUALITIES: [quality: number, share: number][] = [
  [300, 7500],
  [400, 2000],
  [500, 450],
  [600, 45],
  [700, 5],
];
const TOP_LEVEL = 9;
const CHAPTERS_A_LEVEL = 3;
/** "架子放不下了" */
const OVERFLOW_MAIL = 2103;

/** Three chapters share a level; the first comes with the second land. `chapterId` is one of the line. */
export function findLevel(chapterId: number): number {
  const serial = Math.floor(chapterId / 2);
  return clamp(Math.ceil(serial / CHAPTERS_A_LEVEL) - 1, 1, TOP_LEVEL);
}

/** What so many explorations bring to light. What the bag has no room for comes by mail. */
export function collectibleFinds(player: Player, chapterId: number, times: number): ItemPair[] {
  const { data, server } = player;
  if (!hasEarnedFunction(player, FunctionOpenType.Collection, server.now)) return [];
  const chance = collectiblesChance(player);
  const finds = Array.from({ length: times }).flatMap((): ItemPair[] =>
    chance.random() < FIND_CHANCE ? [[drawVariant(player, findLevel(chapterId)), 1]] : [],
  );
  const { collectionArr, collectionCount } = data.bagData;
  const room = Math.max(collectionCount - collectionArr.length, 0);
  if (finds.length > room)
    sendMail(player, OVERFLOW_MAIL, { reward: finds.slice(room), isPaid: false });
  return finds.slice(0, room);
}

/** Of the volumes that the player's title opens. */
export function drawVariant(player: Player, level: number): number {
  const chance = collectiblesChance(player);
  const open = VQCollectibleVolumeTbl.getAllCfg()
    .filter((volume) => volume.open.every(([, title]) => player.data.cLv >= title))
    .map(({ volume }) => volume);
  const kind = chance.pick(
    VQCollectibleTbl.getAllCfg().filter(({ volume }) => open.includes(volume)),
  );
  const quality = drawByPairs(chance, QUALITIES);
  const variant = VQCollectibleInfoTbl.getAllCfg().find(
    (row) => row.collectibleId === kind.id && row.quality === quality && row.lv === level,
  );
  if (!variant) throw new Error(`${kind.id} has no variant of ${quality}, level ${level}`);
  return variant.id;
}
