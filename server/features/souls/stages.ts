/*
 * Keeps, for each lamp and stage, the usernames of those who have reached it, in order of arrival,
 * and pays out the rewards that hang on them. enterStages adds to the lists, stagesOf turns them
 * into a head count and a top ten for display, and claimStage reads them to decide two of its
 * three rewards. The lists are shared by the whole server, while what has been claimed is noted
 * with the player.
 */
import { SoulStageAction } from "../../../client/message/enums";
import type { VQ_oneHorcruxData } from "../../../client/message/vq/VQHorcruxMsg";
import type { HorcruxStage } from "../../../client/message/vq/soulStages";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import {
  ALL_SERVER_COUNT,
  getHLStageStartLv,
  stageKey,
  stageOf,
  STAGES,
} from "../../../client/src/module/VQHQ/rules/lamps";
import { VQHQ2LevelTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant } from "../../players";
import { Refused, refuse } from "../../refuse";
import { stateOf } from "../../state";

const PIONEERS = 10;

/** By stage: everybody who has reached it, the first ahead. */
const reachedOn = stateOf("soulStages", (_: GameServer) => ({
  reached: {} as Record<string, string[]>,
}));

/** The residents stand on the lists once they are made. */
function listsOf(server: GameServer): Record<string, string[]> {
  // Read for its effect alone: the residents must be on the lists before anyone looks at them.
  void server.residents;
  return reachedOn(server).reached;
}

/** Puts the player on the lists of the stages that his lamp has reached. */
export function enterStages(server: GameServer, player: Player, lamp: VQ_oneHorcruxData): void {
  const { reached } = reachedOn(server);
  // Residents come ahead of the player. A resident skips this, since he may be entering while
  // server.residents is still being made.
  if (!player.isResident) listsOf(server);
  for (const stage of STAGES.filter((one) => one <= stageOf(lamp))) {
    const names = (reached[stageKey(lamp.id, stage)] ??= []);
    if (!names.includes(player.username)) names.push(player.username);
  }
}

/** The first ones. The last of the residents among them make room for players who come later. */
function pioneersIn(server: GameServer, names: readonly string[]): string[] {
  const isPlayer = (name: string) => server.findPlayer(name)?.isResident === false;
  // Players get their places first and residents share what is left: with nine residents followed
  // by three players, places is 7, so the first seven residents and all three players are shown.
  // With ten or more players no resident gets in, and slice keeps the first ten.
  let places = PIONEERS - names.filter(isPlayer).length;
  return names.filter((name) => isPlayer(name) || places-- > 0).slice(0, PIONEERS);
}

export function stagesOf(server: GameServer, lamp: number): Record<string, HorcruxStage> {
  const reached = listsOf(server);
  const entries = STAGES.map((stage): [string, HorcruxStage] => {
    const key = stageKey(lamp, stage);
    const names = Object.hasOwn(reached, key) ? reached[key] : [];
    const topArr = pioneersIn(server, names).flatMap((name) => {
      const data = server.findPlayer(name)?.seen;
      if (!data) return [];
      const { username, nickname, headIcon, cLv, curTitle, sex } = data;
      return { username, nickname, headIcon, cLv, curTitle, sex };
    });
    return [key, { num: names.length, topArr }];
  });
  return Object.fromEntries(entries);
}

/** Action 3 is the reward for one's own stage, 4 that of the top ten, 5 the all-server one. */
export function claimStage(
  server: GameServer,
  player: Player,
  action: SoulStageAction,
  lamp: number,
  stageLevel: number,
): InventoryAddGS2C {
  const row = VQHQ2LevelTbl.getCfg(lamp, stageLevel) ?? refuse(Refused.BadRequest);
  // Only the first level of a stage is accepted, as the claim is noted per stage and not per
  // level.
  if (getHLStageStartLv(row.stage) !== stageLevel) refuse(Refused.BadRequest);
  const key = stageKey(lamp, row.stage);
  const names = listsOf(server)[key] ?? [];
  const { horcruxDic, hl_reward, hl_top, hl_arr } = player.data.vq_horcruxData;
  const [isDue, claimed, reward] =
    action === SoulStageAction.Own
      ? [stageOf(horcruxDic[lamp]) >= row.stage, hl_reward, row.reward]
      : action === SoulStageAction.TopTen
        ? [pioneersIn(server, names).includes(player.username), hl_top, row.top10_reward]
        : action === SoulStageAction.AllServer
          ? [names.length >= ALL_SERVER_COUNT, hl_arr, row.array_raward]
          : refuse(Refused.BadRequest);
  if (!isDue) refuse(Refused.ConditionUnmet);
  if (claimed.includes(key)) refuse(Refused.AlreadyClaimed);
  // claimed is the player's own list for this kind of reward, so each kind can be had once per
  // lamp and stage.
  claimed.push(key);
  return grant(player, reward);
}
