/*
 * Leads the beast from its sleep through its stages and skins. Tasks are claimed while it sleeps,
 * and claiming all of them allows the waking that sets stage 1. Stage and skin commands then
 * demand a woken beast. Changes that bear on its strength pass through regrow, whose texts go into
 * the replies.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { FunctionOpenType } from "../../../client/message/enums";
import {
  nextStep,
  OWN_LOOK,
  taskProgress,
} from "../../../client/src/module/VQMythicalAnimals/rules/stages";
import { VQMythicalAnimalsSkinTbl, VQMythicalAnimalsUnlockTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { grant, pay, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { feeding } from "./feeding";
import { beastOf, regrow, sendBeast, wokenBeastOf } from "./state";
import { talents } from "./talents";

/** The mythical beast: its waking, its stages and its skins. */
export function beast(server: GameServer): void {
  feeding(server);
  talents(server);
  server.onEnter(sendBeast);

  server.onCommand(eCmdType.dogzTask, (player, [id]) => {
    requireFunction(player, FunctionOpenType.MythicalAnimals, server.now);
    const row = VQMythicalAnimalsUnlockTbl.getCfg(id) ?? refuse(Refused.BadRequest);
    // Uses beastOf and not wokenBeastOf, since these tasks come before the waking.
    const { task } = beastOf(player);
    if (task.includes(id)) refuse(Refused.AlreadyClaimed);
    if (taskProgress(player.data, row) < row.taskNum) refuse(Refused.ConditionUnmet);
    // The claim is noted before the reward is granted, and the reply lists the tasks with this one
    // included.
    task.push(id);
    return { numbers: [id], texts: [toJson(task), toJson(grant(player, row.reward))] };
  });

  server.onCommand(eCmdType.dogzActive, (player) => {
    const { dogzMsg } = player.data;
    if (dogzMsg.stage > 0) refuse(Refused.Outdated);
    // Comparing counts is enough, because dogzTask accepts only ids from this table and each only
    // once.
    if (beastOf(player).task.length < VQMythicalAnimalsUnlockTbl.getAllCfg().length)
      refuse(Refused.ConditionUnmet);
    dogzMsg.stage = 1;
    const { prop, skill } = regrow(player);
    // Here the skills come before the attributes, the reverse of the dogzLv reply.
    return { numbers: [dogzMsg.stage], texts: [skill, prop] };
  });

  server.onCommand(eCmdType.dogzLv, (player, [stage, level]) => {
    const growth = wokenBeastOf(player);
    const { dogzMsg } = player.data;
    // The client names the step it stands on. A repeated tap still names the old one and is
    // refused before it can pay twice.
    if (stage !== dogzMsg.stage || level !== growth.stagelevel) refuse(Refused.Outdated);
    const next = nextStep(stage, level) ?? refuse(Refused.TopLevel);
    player.send(pay(player, next.cost));
    // A step can change both the stage and the level within it, so both are taken from the same
    // next step.
    dogzMsg.stage = next.stage;
    growth.stagelevel = next.level;
    const { prop, skill } = regrow(player);
    return { numbers: [dogzMsg.stage, growth.stagelevel], texts: [prop, skill] };
  });

  server.onCommand(eCmdType.dogzSkin, (player, [id]) => {
    const { skin: levels } = wokenBeastOf(player);
    const { dogzMsg } = player.data;
    const row = VQMythicalAnimalsSkinTbl.getCfg(id) ?? refuse(Refused.BadRequest);
    const level = levels[id] ?? 0;
    // The price list is indexed by the present level: entry 0 unlocks the skin, entry 1 raises it
    // from 1 to 2. Past the last entry the skin is at its top.
    player.send(pay(player, [row.unlock.at(level) ?? refuse(Refused.TopLevel)]));
    levels[id] = level + 1;
    // dogzMsg keeps its own copy of the worn skin's level, which has to follow before regrow reads
    // dogzMsg.
    if (dogzMsg.skin === id) dogzMsg.skinLv = levels[id];
    return {
      numbers: [id, levels[id], dogzMsg.skin, dogzMsg.skinLv],
      texts: [regrow(player).skill],
    };
  });

  server.onCommand(eCmdType.dogzSkinUse, (player, [skin]) => {
    const skinLv = wokenBeastOf(player).skin[skin] ?? 0;
    // The beast's own look needs no unlocking; any other skin needs at least level 1.
    if (skin !== OWN_LOOK && skinLv === 0) refuse(Refused.ConditionUnmet);
    Object.assign(player.data.dogzMsg, { skin, skinLv });
    return { numbers: [skin, skinLv], texts: [regrow(player).skill] };
  });
}
