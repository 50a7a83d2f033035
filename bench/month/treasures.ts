/** Weapons, artifacts, lingbao, collectibles and soul lamps, as far as the stock goes. */
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType, toJson } from "../../client/message/commands";
import { AntiqueAction, FunctionOpenType, IdentifyAction } from "../../client/message/enums";
import {
  CollectionDecomposeC2GS,
  CollectionIdentifyC2GS,
  CollectionLibraryUpC2GS,
  CollectionOneKeyDeckC2GS,
  CollectionOpenGridC2GS,
  CollectionStageChangeC2GS,
  CollectionTalentUpC2GS,
} from "../../client/message/game/CollectionMsg";
import {
  LingBaoOnBattleC2GS,
  LingBaoSlotUpLvC2GS,
  LingBaoSynthesizeC2GS,
  LingBaoUpStarC2GS,
} from "../../client/message/game/LingBaoMsg";
import {
  VQ_AntiqueLevelup_Arr_Msg,
  VQ_AntiqueLevelup_Msg,
  VQ_AntiquesMSG,
} from "../../client/message/vq/VQAntiqueMsg";
import {
  fragmentsOf,
  levelCost as artifactCost,
  levelRowOf,
  starCost as artifactStar,
} from "../../client/src/module/VQAntique/rules";
import { idsOnShow, nextSlot } from "../../client/src/module/VQCollection/rules";
import {
  composeCost as lingbaoWhole,
  starCost as lingbaoStar,
} from "../../client/src/module/VQLingBao/rules";
import {
  composeCost,
  isSlotOpen,
  planLevels,
  slotGrades,
  slotsOf,
  SLOT_KINDS,
  starCost,
} from "../../client/src/module/VQMagicWeapon/rules/slots";
import { canRaiseFire, lampCost } from "../../client/src/module/VQHQ/rules/lamps";
import {
  type ItemPair,
  VQAntiqueTbl,
  VQHQ2ChoseTbl,
  VQHQ2Tbl,
  VQCollectibleTalentTreeTbl,
  VQCollectibleVolumeTbl,
  VQLingBaoPosTbl,
  VQLingBaoTbl,
} from "../../client/src/tbl";
import { weekday } from "../../client/src/utils/calendar";
import type { Phone } from "./Phone";
import type { OneArtifactData } from "../../client/message/game/OneArtifactData";

/**
 * The order matters only as a cycle: raiseTreasures starts somewhere in it and wraps round.
 */
const LINES = [raiseWeapons, raiseArtifacts, raiseLingbao, raiseCollection, raiseLamps];

/** Each day another line comes first: the coins never last for all. */
export function raiseTreasures(phone: Phone): void {
  // A weekday of 6 gives 1, so artifacts come first and weapons last.
  const first = weekday(phone.now) % LINES.length;
  for (const raise of [...LINES.slice(first), ...LINES.slice(0, first)]) raise(phone);
}

/** Whether he has it all, once general fragments have stood in for those that lack. */
function affords(phone: Phone, id: number, cost: readonly ItemPair[] | undefined): boolean {
  // An id without fragments gets key 0 for both kinds.
  const { own, general } = fragmentsOf(id) ?? { own: 0, general: 0 };
  const lacking = (cost ?? [])
    .map(([key, amount]) => ({ key: Number(key), lack: amount - stockOf(phone.data, key) }))
    .filter(({ lack }) => lack > 0);
  // The default only keeps the destructuring valid when nothing lacks; the length check below then
  // skips the exchange.
  const [{ key, lack } = { key: 0, lack: 0 }] = lacking;
  // Exchanges only if the piece's own fragments are the single shortage and the general ones cover
  // it whole: a cost of 30 with 22 in stock needs 8. With a second item lacking, the exchange
  // would not make the purchase possible.
  if (lacking.length === 1 && key === own && stockOf(phone.data, general) >= lack)
    phone.ask(eCmdType.artifactShardChange, [id, lack]);
  // Judged after the exchange, against the stock as it is then.
  return phone.affords(cost);
}

/**
 * Composes and stars first, then fills empty slots, then levels, so that a weapon gained in this
 * run can be worn at once.
 */
function raiseWeapons(phone: Phone): void {
  const { data } = phone;
  const weapons = data.vq_antique;
  for (const { id } of VQAntiqueTbl.getAllCfg()) {
    if (!weapons.antiques[id] && affords(phone, id, composeCost(id)))
      phone.send(VQ_AntiquesMSG.with({ type: AntiqueAction.Compose, id }));
    // The star is read anew each turn, with a missing entry counting as 0. This relies on answers
    // being written into the same weapons object.
    while (
      weapons.antiques[id] &&
      affords(phone, id, starCost(id, weapons.antiquesStar[id] ?? 0))
    ) {
      const val = (weapons.antiquesStar[id] ?? 0) + 1;
      // Without the break, a refusal would leave star and cost as they were and the loop would
      // repeat the same request.
      if (!phone.send(VQ_AntiquesMSG.with({ type: AntiqueAction.Star, id, val }))) break;
    }
  }
  for (const kind of SLOT_KINDS) {
    slotGrades(kind).forEach((_, slot) => {
      // Closed slots and those already filled are left as they are; nothing worn is exchanged for
      // something better.
      if (!isSlotOpen(kind, slot, data.shipGrade) || slotsOf(weapons, kind)[slot]?.antiqueId)
        return;
      // Gathered again for each slot and over all kinds, so that a weapon put on a moment ago is
      // not chosen twice.
      const worn = SLOT_KINDS.flatMap((one) => Object.values(slotsOf(weapons, one))).map(
        ({ antiqueId }) => antiqueId,
      );
      // Highest quality among the owned, unworn weapons of this kind; undefined when there is
      // none.
      const [best] = VQAntiqueTbl.getAllCfg()
        .filter(({ id, type }) => type === kind && weapons.antiques[id] && !worn.includes(id))
        .sort((a, b) => b.quality - a.quality);
      if (best) phone.ask(eCmdType.equipAntique, [best.id, slot]);
    });
  }
  // Planned from the stock left after composing and starring, and sent as one message.
  const { levels } = planLevels(weapons, data.shipGrade, (key) => stockOf(data, key));
  const arr = levels.map(({ type, pos, level }) =>
    VQ_AntiqueLevelup_Msg.with({ type, pos, level }),
  );
  if (arr.length > 0) phone.send(VQ_AntiqueLevelup_Arr_Msg.with({ arr }));
}

function raiseArtifacts(phone: Phone): void {
  const { data } = phone;
  for (const piece of Object.values(data.vq_artifact.artifactArr)) {
    // Goes on while copies remain or a result waits. An oldScore of -1 means that none is waiting.
    while (piece.num > 0 || piece.oldScore > -1) {
      // A result left from before is collected first, without identifying another copy.
      if (piece.oldScore < 0)
        phone.ask(eCmdType.artifactIdentify, [IdentifyAction.Identify, piece.id]);
      // A refused collection ends the loop, which could otherwise go round on the same piece for
      // ever.
      if (!phone.ask(eCmdType.artifactIdentify, [IdentifyAction.Collect, piece.id])) break;
    }
    while (affords(phone, piece.id, artifactStar(piece)) && raiseArtifact(phone, piece, false));
  }
  // One level at a time, to the lowest piece that can have it, so levels stay close together:
  // pieces at 3 and 5 bring the first to 4 before the other is considered.
  for (;;) {
    // Asks phone.affords directly, so general fragments are not exchanged for levels as they are
    // for stars.
    const [next] = Object.values(data.vq_artifact.artifactArr)
      .filter((piece) => phone.affords(artifactCost(piece)))
      .filter((piece) => (levelRowOf(piece, 1)?.lvLimit ?? 0) <= data.shipGrade)
      .sort((a, b) => a.lv - b.lv);
    if (!next || !raiseArtifact(phone, next, true)) return;
  }
}

function raiseArtifact(phone: Phone, piece: OneArtifactData, isLevelup: boolean): boolean {
  const { id: artifactId, lv, star } = piece;
  // The request carries the present level or star, not the one aimed at.
  const step = toJson({ artifactId, isLevelup, level: isLevelup ? lv : star });
  return phone.ask(eCmdType.artifactStarLevelup, [], [step]);
}

function raiseLingbao(phone: Phone): void {
  const { data } = phone;
  // Looked up at each call, so that pieces gained by the requests below are found.
  const owned = () => data.bagData.lingbaoArr;
  for (const { id } of VQLingBaoTbl.getAllCfg()) {
    const held = () => owned().find(({ cfgId }) => cfgId === id);
    if (!held() && affords(phone, id, lingbaoWhole(id)))
      phone.send(LingBaoSynthesizeC2GS.with({ lingbaoId: id }));
    // The first operand guards the assertion in the second. A refusal breaks off, as the cost
    // would stay the same.
    while (held() && affords(phone, id, lingbaoStar(id, held()!.starLvId)))
      if (!phone.send(LingBaoUpStarC2GS.with({ lingbaoId: id }))) break;
  }
  const { curPresetId, presetGroupArr } = data.lingbaoUserData;
  const places = () =>
    presetGroupArr.find(({ presetId }) => presetId === curPresetId)?.presetArr ?? [];
  for (const { cfgId } of owned()) {
    // A piece that already has a place in the current preset stays there.
    if (places().some(({ lingbaoId }) => lingbaoId === cfgId)) continue;
    // Needs a position of the piece's type that is unlocked and stands empty in the preset.
    // Without one the piece is passed over.
    const slot = VQLingBaoPosTbl.getCfgByType(VQLingBaoTbl.getCfg(cfgId)?.type ?? 0).find(
      ({ id, unlockLv }) =>
        unlockLv <= data.shipGrade &&
        places().some(({ pos, lingbaoId }) => pos === id && !lingbaoId),
    );
    if (slot)
      phone.send(
        LingBaoOnBattleC2GS.with({ presetId: curPresetId, lingbaoId: cfgId, pos: slot.id }),
      );
  }
  if (data.lingbaobattleData.slotArr.length > 0)
    phone.send(LingBaoSlotUpLvC2GS.with({ oneKey: 1 }));
}

function raiseCollection(phone: Phone): void {
  const { data } = phone;
  for (const { id, isIdentify } of data.bagData.collectionArr)
    if (!isIdentify) phone.send(CollectionIdentifyC2GS.with({ id }));
  const board = data.collectionDeckData;
  // The request is the loop's condition: stages are tried upwards from the next one until one is
  // refused.
  for (let stage = board.stage + 1; phone.send(CollectionStageChangeC2GS.with({ stage })); stage++);
  // Stops when no slot is left, when the opening time still lies ahead, or on a refusal.
  for (let slot = nextSlot(board); slot && board.openTime <= phone.now; slot = nextSlot(board))
    if (!phone.send(CollectionOpenGridC2GS.with({ slotCfgId: slot.slotNum }))) break;
  if (data.bagData.collectionArr.length > 0)
    phone.send(
      CollectionOneKeyDeckC2GS.with({ isDeck: 1, presetId: data.collectionUserData.curPresetId }),
    );
  // Must follow the deck request above: whatever is not on show is decomposed next, and an earlier
  // reading would miss pieces that have just been put up.
  const onShow = idsOnShow(data.collectionUserData);
  const idArr = data.bagData.collectionArr.map(({ id }) => id).filter((id) => !onShow.has(id));
  if (idArr.length > 0) phone.send(CollectionDecomposeC2GS.with({ idArr }));
  for (const { volume } of VQCollectibleVolumeTbl.getAllCfg())
    while (phone.send(CollectionLibraryUpC2GS.with({ volume })));
  // Talents above his level are skipped; the others are raised until refused.
  for (const { id, playerLv } of VQCollectibleTalentTreeTbl.getAllCfg())
    if (playerLv <= data.cLv) while (phone.send(CollectionTalentUpC2GS.with({ talentId: id })));
}

function raiseLamps(phone: Phone): void {
  if (!phone.has(FunctionOpenType.Horcrux)) return;
  const record = phone.data.vq_horcruxData;
  // With no current lamp the first row of the choice table is taken. If that is refused, the rest
  // is left alone.
  if (!record.curId && !phone.ask(eCmdType.horcrux3, [1, VQHQ2ChoseTbl.getAllCfg()[0].horcrux_id]))
    return;
  while (phone.ask(eCmdType.horcrux5, [1, 1]));
  // A lamp without an entry counts as level 0. The level is read again each turn, and a refusal
  // moves on to the next lamp.
  for (const { id } of VQHQ2Tbl.getAllCfg())
    while (phone.affords(lampCost(id, record.horcruxDic[id]?.lv ?? 0) ?? []))
      if (!phone.ask(eCmdType.horcrux1, [id, record.horcruxDic[id]?.lv ?? 0])) break;
  // Taken once, while its fields are read each turn, so answers must be written into this same
  // object.
  const { fire } = record;
  for (;;) {
    // Decides the last argument alone: 0 when the fire can be raised, 1 otherwise. Either way the
    // loop runs until a request is refused.
    const isFull = canRaiseFire(fire);
    if (!phone.ask(eCmdType.horcrux4, [fire.lv, fire.layer, fire.num, isFull ? 0 : 1])) return;
  }
}
