/*
 * Keeps everything that is derived from the artifact record in step with it. The handlers change a
 * piece or a skill level and then call settle, which rewrites prices, suit progress, fight copies,
 * skills and attributes, and pays suit rewards that have come due. What was paid is noted in the
 * suit entries, so settling again without a change pays nothing more.
 */
import { GrowthLine } from "../../../client/message/enums";
import type { OneArtifactData } from "../../../client/message/game/OneArtifactData";
import { SkillMSG } from "../../../client/message/game/SkillMSG";
import { ArtifactSuitData } from "../../../client/message/vq/VQArtifactMsg";
import {
  collectionProps,
  collectionWorth,
  suitState,
  worthOf,
} from "../../../client/src/module/VQAntique/rules";
import { setLineProps } from "../../../client/src/module/VQProp/growthLines";
import {
  type ItemPair,
  VQArtifactSkillLvTbl,
  VQArtifactSkillTbl,
  VQArtifactSuitTbl,
} from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { grant, refreshPower, sync } from "../../players";
import { Refused, refuse } from "../../refuse";

/**
 * Ends in a refusal when the player does not own the piece, so callers can use the result without
 * a check.
 */
export function ownedPiece(player: Player, id: number): OneArtifactData {
  return player.data.vq_artifact.artifactArr[id] ?? refuse(Refused.ConditionUnmet);
}

/**
 * Creates and stores the entry on first use, so flags set on the result stay in the record.
 */
export function suitDataOf(player: Player, id: number): ArtifactSuitData {
  return (player.data.vq_artifact.suitDic[id] ??= Object.assign(new ArtifactSuitData(), { id }));
}

/** After any change of a piece: worth, suits, skills, attributes, and what the client knows of them. */
export function settle(player: Player): void {
  const { data } = player;
  const record = data.vq_artifact;
  // Prices are written first, because the collection's worth is then taken from the same record.
  for (const piece of Object.values(record.artifactArr)) piece.price = worthOf(piece);
  data.artifactPrice = collectionWorth(record);
  const rewards = VQArtifactSuitTbl.getAllCfg().flatMap((suit) => settleSuit(player, suit));
  if (rewards.length > 0) player.send(grant(player, rewards));
  // The fighters are copies and do not follow their pieces, so they are made anew. One whose piece
  // is gone from the record drops out.
  data.artifactFightArr = data.artifactFightArr.flatMap(
    ({ id }) => record.artifactArr[id]?.copyOne() ?? [],
  );

  // A skill without a level, or at level 0, is left out.
  const skills = VQArtifactSkillLvTbl.getAllCfg().flatMap(({ id, skillID }) =>
    record.skillDic[id] ? SkillMSG.with({ id: skillID, lv: record.skillDic[id] }) : [],
  );
  data.artifactSkillArr = skills;
  // Only the artifact skills are replaced. Skills from other sources are kept, and filtering first
  // prevents doubles on each settle.
  data.skillArr = [
    ...data.skillArr.filter(({ id }) => !VQArtifactSkillTbl.getCfg(id)),
    ...skills.map((skill) => skill.copyOne()),
  ];
  setLineProps(GrowthLine.Artifact, data, collectionProps(record));
  sync(player, "vq_artifact", "artifactPrice", "artifactFightArr", "artifactSkillArr", "skillArr");
  refreshPower(player);
}

/** A suit pays once for each sum of stars, and once when all of it is awake. */
function settleSuit(player: Player, suit: VQArtifactSuitTbl): ItemPair[] {
  const { isWhole, stars, isAwake } = suitState(suit, player.data.vq_artifact);
  if (!isWhole) return [];
  const held = suitDataOf(player, suit.id);
  held.effect = 1;
  // With steps at 5 and 10 stars, 12 stars reached and 5 already in starArr, only the step at 10
  // is due. Several steps passed at once are all paid together.
  const due = suit.starEffectReward.filter(
    ([need]) => stars >= need && !held.starArr.includes(need),
  );
  held.starArr.push(...due.map(([need]) => need));
  const rewards = due.flatMap(([, reward]) => reward);
  // The awakening reward needs its own flag, since it depends on all pieces being awake and not on
  // a sum of stars.
  if (!isAwake || held.isAwakening) return rewards;
  held.isAwakening = true;
  return [...rewards, ...suit.suitEffect99Reward];
}
