/*
 * Handles what players ask about their artifacts. Each handler finds the piece, suit or skill in
 * the player's record and the config tables, and ends through refuse when the request does not
 * fit. Changes to a piece's growth or to a skill go on to settle, which works out worth, suits,
 * skills and attributes again and sends them. Changes that only flip a flag or pick the fighters
 * sync their own field instead. Levels and stars are registered here too, but handled by raising.
 */
import type { Player } from "../../Player";
import { eCmdType, toJson } from "../../../client/message/commands";
import { ArtifactType, IdentifyAction, SuitReward } from "../../../client/message/enums";
import {
  ArtifactSuitRewardTakenC2GS,
  ArtifactSuitRewardTakenGS2C,
  VQ_ArtifactAwakening_Msg,
  VQ_ArtifactInFightC2GS,
  VQ_ArtifactSkill_Msg,
} from "../../../client/message/vq/VQArtifactMsg";
import {
  awakeningCost,
  fragmentsOf,
  skillLevelFor,
  suitsOfSkill,
  suitState,
} from "../../../client/src/module/VQAntique/rules";
import { VQArtifactSkillLvTbl, VQArtifactSuitTbl, VQArtifactTbl } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import { buy, grant, pay, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { collect, identify } from "./identifying";
import { raising } from "./raising";
import { ownedPiece, settle, suitDataOf } from "./settle";

/** Only one top treasure goes into the fight. */
const MOST_DEPLOYED = 1;
/** Gains that float up and open no window of their own. */
const FLOATING = "vq_piaozi";

/** Artifacts: identified, raised, awakened, shown in suits; the wall's skills; top treasures in the fight. */
export function artifacts(server: GameServer): void {
  raising(server);
  server.onCommand(eCmdType.artifactIdentify, artifactIdentify);
  server.onCommand(eCmdType.artifactShardChange, shardChange);
  server.onRecord(VQ_ArtifactAwakening_Msg, artifactAwakening);
  server.onRecord(ArtifactSuitRewardTakenC2GS, artifactSuitRewardTaken);
  server.onRecord(VQ_ArtifactSkill_Msg, artifactSkill);
  server.onRecord(VQ_ArtifactInFightC2GS, artifactInFight);
}

/**
 * Seen only clears the new mark, so a sync is enough. Collecting and identifying can change what
 * the collection is worth, so both go through settle before the answer leaves.
 */
const artifactIdentify: CommandHandler<eCmdType.artifactIdentify> = (player, [action, id]) => {
  const piece = ownedPiece(player, id);
  if (action === IdentifyAction.Seen) {
    piece.isNew = false;
    sync(player, "vq_artifact");
  } else if (action === IdentifyAction.Collect) {
    const gains = collect(player, piece);
    settle(player);
    // The gains are granted after settle, so the client already has the updated collection when
    // they float up.
    player.send(grant(player, gains, FLOATING));
  } else {
    identify(player, piece, action);
    settle(player);
  }
  // Identifying again is answered as a plain Identify; the other actions come back as they were
  // sent.
  const answered = action === IdentifyAction.Again ? IdentifyAction.Identify : action;
  return { numbers: [answered, id] };
};

/**
 * Swaps general fragments for the piece's own, one for one: an amount of 5 takes 5 general
 * fragments and gives 5 of its own.
 */
const shardChange: CommandHandler<eCmdType.artifactShardChange> = (player, [id, amount]) => {
  const { own, general } = fragmentsOf(id) ?? refuse(Refused.BadRequest);
  // Some ids have no general fragment to swap from, and those cannot be exchanged.
  if (!general) refuse(Refused.BadRequest);
  // The result is dropped; the call is here for its check. The amount stands in both price and
  // goods, so it has to be a whole number of at least 1 before buy sees it.
  wholeNumber(amount, 1);
  const inv = buy(player, [[general, amount]], [[own, amount]]);
  return { numbers: [id, amount], texts: [toJson(inv)] };
};

function artifactAwakening(player: Player, { artifactId }: VQ_ArtifactAwakening_Msg): void {
  const piece = ownedPiece(player, artifactId);
  const cost = awakeningCost(piece);
  // An empty cost means there is no awakening to buy for this piece, not that it is free.
  if (cost.length === 0) refuse(Refused.ConditionUnmet);
  // Payment comes before the flag, so a payment that throws leaves the piece unawakened.
  player.send(pay(player, cost));
  piece.isAwakening = true;
  settle(player);
  player.send(VQ_ArtifactAwakening_Msg.with({ artifactId }));
}

function artifactSuitRewardTaken(
  player: Player,
  { suitId, artifactId }: ArtifactSuitRewardTakenC2GS,
): void {
  const suit = VQArtifactSuitTbl.getCfg(suitId) ?? refuse(Refused.BadRequest);
  // A whole suit pays once and remembers it in the suit's entry. Other suits pay once for each
  // piece and remember it on the piece, so only they look at artifactId.
  if (suit.type === SuitReward.WholeSuit) {
    if (!suitState(suit, player.data.vq_artifact).isWhole) refuse(Refused.ConditionUnmet);
    const held = suitDataOf(player, suitId);
    if (held.hasTakenReward) refuse(Refused.AlreadyClaimed);
    held.hasTakenReward = true;
  } else {
    // Without this check a piece from one suit could be used to claim the reward of another.
    if (!suit.artifact.includes(artifactId)) refuse(Refused.BadRequest);
    const piece = ownedPiece(player, artifactId);
    if (piece.hasTakenSuitReward) refuse(Refused.AlreadyClaimed);
    piece.hasTakenSuitReward = true;
  }
  sync(player, "vq_artifact");
  player.send(grant(player, suit.reward));
  player.send(
    ArtifactSuitRewardTakenGS2C.with({
      suitId,
      artifactId: suit.type === SuitReward.WholeSuit ? 0 : artifactId,
    }),
  );
}

function artifactSkill(player: Player, { skillId, curLv }: VQ_ArtifactSkill_Msg): void {
  const row = VQArtifactSkillLvTbl.getCfg(skillId) ?? refuse(Refused.BadRequest);
  const { vq_artifact: record, artifactPrice, shipGrade } = player.data;
  const held = record.skillDic[skillId] ?? 0;
  // curLv is the level the client believes it has. After a raise from 0 to 1, a repeated request
  // still says 0 and is refused instead of buying a second level.
  if (curLv !== held) refuse(Refused.Outdated);
  // The collection's worth and the ship grade set the highest level allowed. Each request rises by
  // one, so with 3 allowed and 1 held, two more requests succeed.
  if (skillLevelFor(row, artifactPrice, shipGrade) <= held) refuse(Refused.ConditionUnmet);
  const suits = suitsOfSkill(row.skillID, record);
  if (suits.length === 0) refuse(Refused.ConditionUnmet);
  // Stored before settle, which rebuilds the skill lists from skillDic.
  record.skillDic[skillId] = held + 1;
  settle(player);
  player.send(VQ_ArtifactSkill_Msg.with({ skillId, curLv: held + 1 }));
  // The suit that lights the skill pays for it once.
  if (held === 0) player.send(grant(player, suits[0].suitEffect0Reward));
}

/**
 * An empty list is allowed and clears the fight. The list replaces the former choice as a whole.
 */
function artifactInFight(player: Player, { artifactIdArr }: VQ_ArtifactInFightC2GS): void {
  if (artifactIdArr.length > MOST_DEPLOYED) refuse(Refused.BadRequest);
  const pieces = artifactIdArr.map((id) => ownedPiece(player, id));
  if (
    pieces.some(
      ({ id, score }) => score <= 0 || VQArtifactTbl.getCfg(id)?.type !== ArtifactType.Best,
    )
  )
    refuse(Refused.BadRequest);
  // The fight holds copies, not the pieces themselves; settle renews them whenever a piece
  // changes.
  player.data.artifactFightArr = pieces.map((piece) => piece.copyOne());
  sync(player, "artifactFightArr");
  player.send(VQ_ArtifactInFightC2GS.with({ artifactIdArr: [...artifactIdArr] }));
}
