/*
 * Handles what a player does with his talents: awakening skills, opening nodes of the tree, and
 * choosing, switching or resetting his element. The requests work on `userRoleTalentData`: they
 * check first, then take any payment, then change its lists. `takeElement` swaps the skills and
 * gives each element a line in `mainTalentArr`, which opening a node relies on. `tell` derives the
 * props and power from those lists, so it comes after the changes.
 */
import { eCmdType } from "../../client/message/commands";
import {
  FateSkillSource,
  FunctionOpenType,
  GrowthLine,
  SkillPos,
  TalentAction,
} from "../../client/message/enums";
import { ActivateFateSkillGS2C } from "../../client/message/game/FateMsg";
import {
  ActivateRoleTalentSkillC2GS,
  ActivateTalentC2GS,
  RoleTalentLine,
} from "../../client/message/game/RoleTalentMsg";
import { setLineProps } from "../../client/src/module/VQProp/growthLines";
import {
  activeNodes,
  BRANCH,
  branchRefund,
  canChooseElement,
  ELEMENTS,
  extraNeeds,
  isPreTalentActive,
  SWITCH_COST,
  talentProps,
  whyNoReset,
} from "../../client/src/module/VQRoleTalent/rules";
import {
  VQRoleTalentActivationTbl,
  VQRoleTalentTbl,
  VQRoleTransferTbl,
} from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { grant, pay, refreshPower, requireFunction, sync } from "../players";
import { Refused, refuse, refuseIf } from "../refuse";
import { forgetSkills, teachSkill } from "./roleSkills";

/**
 * `skillPos` in the table counts from 1, so 1 means `Skill2` and 3 means `Skill4`.
 */
const AWAKENED = [SkillPos.Skill2, SkillPos.Skill3, SkillPos.Skill4];
const PLAIN_ATTACK = 1001;

/** Three awakenings, an element, and the tree that grows from it. */
export function roleTalents(server: GameServer): void {
  server.onEnter((player) => player.send(player.data.userRoleTalentData));

  server.onRecord(ActivateRoleTalentSkillC2GS, (player, { talentSkillId }) => {
    const talents = player.data.userRoleTalentData;
    requireFunction(player, FunctionOpenType.RoleTalent, server.now);
    const row = VQRoleTalentActivationTbl.getCfg(talentSkillId) ?? refuse(Refused.BadRequest);
    if (talents.talentSkillArr.includes(row.id)) refuse(Refused.Outdated);
    player.send(pay(player, row.item));
    talents.talentSkillArr.push(row.id);
    for (const id of row.skill)
      teachSkill(player, { id, pos: AWAKENED[row.skillPos - 1] }, row.reSkill);
    player.send(talents);
  });

  server.onRecord(ActivateTalentC2GS, (player, { talentId }) => {
    const { data } = player;
    const talents = data.userRoleTalentData;
    const row = VQRoleTalentTbl.getCfg(talentId) ?? refuse(Refused.BadRequest);
    // `roleType` is 0 until an element is chosen. Past this check the line for the element exists,
    // as `takeElement` has made it.
    if (row.elementType !== talents.roleType) refuse(Refused.ConditionUnmet);
    if (activeNodes(talents).includes(row.nodeId)) refuse(Refused.Outdated);
    if (!isPreTalentActive(row, talents) || extraNeeds(row, data)) refuse(Refused.ConditionUnmet);
    player.send(pay(player, row.consume));
    // Branch nodes share one list, which a switch or reset empties. The others go to their
    // element's line, index 1 for element 2, and outlast a switch.
    if (row.nodeType === BRANCH) talents.subTalentArr.push(row.nodeId);
    else talents.mainTalentArr[row.elementType - 1].IdArr.push(row.nodeId);
    tell(player);
  });

  server.onCommand(eCmdType.roleTalentType, (player, [action, element]) => {
    const { userRoleTalentData: talents, userFateData } = player.data;
    const isFirst = talents.roleType === 0;
    if (action === TalentAction.Reset) {
      if (isFirst) refuse(Refused.ConditionUnmet);
      refuseIf(whyNoReset(talents));
    } else {
      if (!ELEMENTS.includes(element)) refuse(Refused.BadRequest);
      // Choosing works only the first time and switching only after it, so a repeated choice
      // cannot turn into a paid switch.
      if (action !== (isFirst ? TalentAction.Choose : TalentAction.Switch))
        refuse(Refused.Outdated);
      if (element === talents.roleType) refuse(Refused.Outdated);
      if (!canChooseElement(talents, userFateData.fateIdArr)) refuse(Refused.ConditionUnmet);
      // The first choice is free.
      if (!isFirst) player.send(pay(player, SWITCH_COST));
      takeElement(player, element);
    }
    // The refund is reckoned while the branch nodes are still listed; the next line empties them.
    // A reset comes straight here and keeps the element and its main nodes.
    player.send(grant(player, branchRefund(talents)));
    talents.subTalentArr = [];
    tell(player);
    return {};
  });
}

/** Its attack and its great skill take the place of the last element's. */
function takeElement(player: Player, element: number): void {
  const { data } = player;
  const talents = data.userRoleTalentData;
  const jobs = VQRoleTransferTbl.getAllCfg();
  // Forgetting comes first: `teachSkill` puts a new skill to use only where its position has none
  // in use.
  forgetSkills(player, [
    PLAIN_ATTACK,
    ...jobs.filter(({ job }) => job !== element).flatMap((row) => [row.skillId, row.skillId2]),
  ]);
  const own = jobs.find(({ job }) => job === element);
  if (own) {
    teachSkill(player, { id: own.skillId, pos: SkillPos.def0 });
    // True only for a skill he did not hold before, so it is announced once and not on every call.
    if (teachSkill(player, { id: own.skillId2, pos: SkillPos.Skill13 }))
      player.send(
        ActivateFateSkillGS2C.with({ type: FateSkillSource.Suit, skillId: own.skillId2 }),
      );
  }
  // The element is kept in two places, which have to change together.
  talents.roleType = data.roleType = element;
  // Lines that exist are kept, so whoever returns to an element finds his main nodes there again.
  talents.mainTalentArr = ELEMENTS.map(
    (_, at) => talents.mainTalentArr[at] ?? new RoleTalentLine(),
  );
  sync(player, "roleType");
}

function tell(player: Player): void {
  const { data } = player;
  // The props have to be in place before `refreshPower` reckons with them.
  setLineProps(GrowthLine.Talent, data, talentProps(data.userRoleTalentData));
  player.send(data.userRoleTalentData);
  refreshPower(player);
}
