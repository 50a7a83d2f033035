/*
 * Answers questions about the player's lingbao and sends his requests concerning them. The queries
 * read the record in DC afresh at each call and combine it with the tables and the formulas of the
 * rules. A request goes out through ask or askRecord; the handlers bound in the constructor write
 * the answers into the record and then raise the event on which views redraw. Apart from the
 * record, the manager keeps just the set of slots awaiting an answer, so that the same free slot
 * is not handed out twice.
 */
import { eCmdType } from "../../../message/commands";
import { enumItemType, FunctionOpenType } from "../../../message/enums";
import type { ItemGS2C } from "../../../message/game/ItemGS2C";
import {
  LingBaoBattleData,
  LingBaoItem,
  LingBaoOnBattleC2GS,
  type LingBaoPreset,
  LingBaoPresetGroup,
  LingBaoPresetRenameC2GS,
  LingBaoPresetSaveC2GS,
  type LingBaoSlotData,
  LingBaoSlotUpLvC2GS,
  LingBaoSynthesizeC2GS,
  LingBaoUpStarC2GS,
  LingBaoUpStarGS2C,
  LingBaoUserData,
} from "../../../message/game/LingBaoMsg";
import { ask, askRecord, isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import {
  type AttrPair,
  VQItemTbl,
  VQLingBaoLibraryTbl,
  VQLingBaoPosTbl,
  VQLingBaoStarLvTbl,
  type VQLingBaoSuggestTbl,
  VQLingBaoTbl,
} from "../../tbl";
import { EnumResUrl } from "../../VQDefines";
import { FloatEffect } from "../floatText/FloatEffect";
import { frameUrl, iconUrl } from "../item/rewardLook";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { redIf, type ReddotType } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import {
  composeCost,
  filledSlots,
  isPosOpen,
  levelCap,
  levelCost,
  levelOf,
  placedProps,
  propsOf,
  SlotType,
  starCost,
} from "./rules";

/** A lingbao has one skill for each quality from this one up. */
const FIRST_SKILL_QUALITY = 3;

/** A set that the designers like. */
type Suggestion = Pick<VQLingBaoSuggestTbl, "lingbao1" | "lingbao2" | "core">;

/** An entry of the bag. */
export interface BagLingBao {
  id: number;
  starLvId: number;
  /** It is still in fragments, of which there are enough. */
  isChip: boolean;
  /** 1 when it can gain a star now. */
  canStar: number;
}

/** The player's lingbao. All that lasts is in his record, which only the server's answers change. */
export class VQLingBaoMgr {
  static get ins(): VQLingBaoMgr {
    return single(VQLingBaoMgr);
  }

  /** The slots to which one is on its way. */
  private readonly awaiting = new Set<number>();

  constructor() {
    GSMIns.onRecord(LingBaoPresetGroup, this, this.onPresetGroup)
      .onRecord(LingBaoBattleData, this, this.onBattleData)
      .onRecord(LingBaoUserData, this, this.onUserData)
      .onRecord(LingBaoItem, this, this.onItem)
      .onRecord(LingBaoUpStarGS2C, this, this.onUpStar);
  }

  private get battle(): LingBaoBattleData {
    return DC.selfVo.lingbaobattleData;
  }

  private get filledSlots(): LingBaoSlotData[] {
    return filledSlots(this.battle, DC.selfVo.shipGrade);
  }

  private get owned(): readonly LingBaoItem[] {
    return DC.selfVo.bagData.lingbaoArr;
  }

  /**
   * What is owned but not placed: posOf gives 0 for a lingbao that lies in no slot.
   */
  getLingBaoBagByType(type: number): LingBaoItem[] {
    return this.owned.filter(
      ({ cfgId }) => VQLingBaoTbl.getCfg(cfgId)?.type === type && !this.posOf(cfgId),
    );
  }

  getLingBaoChip(): ItemGS2C[] {
    const { itemArr } = DC.selfVo.bagData;
    return itemArr.filter(({ id }) => VQItemTbl.getCfg(id)?.type === enumItemType.tp_20);
  }

  /**
   * A star level of 0 means not owned, so what the player already has is left out. The entry
   * carries the star level from the table, the one it would start with.
   */
  getLingBaoCanCompose(type: number): BagLingBao[] {
    return VQLingBaoTbl.getCfgsByType(type)
      .filter(
        ({ id }) => !this.getLingBaoStarLv(id) && DC.chkItemCostEnough(composeCost(id), false),
      )
      .map(({ id, starLv }) => ({ id, starLvId: starLv, isChip: true, canStar: 0 }));
  }

  /**
   * Follows the order of the position table, not of the preset. A slot that is empty or missing
   * from the preset adds nothing, and without a current preset the result is empty.
   */
  getLingBaoSlotByType(type: number): LingBaoPreset[] {
    const { presetGroupArr, curPresetId } = DC.selfVo.lingbaoUserData;
    const group = presetGroupArr.find(({ presetId }) => presetId === curPresetId);
    return VQLingBaoPosTbl.getCfgByType(type).flatMap(
      ({ id }) => group?.presetArr.find(({ pos, lingbaoId }) => pos === id && lingbaoId) ?? [],
    );
  }

  hasEmptySlot(type: number): boolean {
    return this.freePos(type) > 0;
  }

  /** The first slot of the type that can be used and lies empty; 0 for none. */
  freePos(type: number): number {
    const free = VQLingBaoPosTbl.getCfgByType(type).find(({ id }) => {
      const [isLocked, cfgId] = this.getSlotInfo(id);
      // A slot counts as taken from the moment a request for it goes out. Otherwise two quick
      // placements would pick the same one, since the record changes with the answer.
      return !isLocked && !cfgId && this.isLingBaoPosOpen(id) && !this.awaiting.has(id);
    });
    return free?.id ?? 0;
  }

  isLingBaoPosOpen(pos: number): boolean {
    return isPosOpen(pos, VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.PassiveLingBaoPos));
  }

  getSlotInfo(pos: number): [isLocked: boolean, cfgId: number] {
    // A position without a row needs an infinite grade and is therefore locked.
    const { unlockLv = Infinity } = VQLingBaoPosTbl.getCfg(pos) ?? {};
    if (DC.selfVo.shipGrade < unlockLv) return [true, 0];
    return [false, this.battle.lingbaoArr.find((entry) => entry.pos === pos)?.lingbao.cfgId ?? 0];
  }

  getSlotLv(pos: number): number {
    return levelOf(this.battle.slotArr, pos);
  }

  getMinSlotLv(): number {
    // Without any slot data the result is the largest safe integer, so a caller that looks for
    // slots below some level finds none.
    return Math.min(Number.MAX_SAFE_INTEGER, ...this.battle.slotArr.map(({ lv }) => lv));
  }

  /** 0 for one that is not owned. */
  getLingBaoStarLv(id: number): number {
    return this.owned.find(({ cfgId }) => cfgId === id)?.starLvId ?? 0;
  }

  /** The slot in which it fights; 0 for none. */
  posOf(id: number): number {
    return this.battle.lingbaoArr.find(({ lingbao }) => lingbao.cfgId === id)?.pos ?? 0;
  }

  getProps(starLvId: number, lv: number, cfgId: number): AttrPair[] {
    return propsOf(starLvId, lv, cfgId);
  }

  getAllLingBaoProps(): AttrPair[] {
    return placedProps(this.battle, DC.selfVo.shipGrade);
  }

  getLingBaoSkill(pos: number): number {
    const [isLocked, id] = this.getSlotInfo(pos);
    return isLocked || !id ? 0 : this.skillOf(id, this.getLingBaoStarLv(id));
  }

  /** Its skill at that star; 0 for none. */
  skillOf(id: number, starLvId: number): number {
    // An unknown star level counts as quality 0, which leads to no skill below.
    const quality = VQLingBaoStarLvTbl.getCfg(starLvId)?.quality ?? 0;
    // The list starts at the first quality with a skill: quality 3 takes index 0 and quality 5
    // index 2. A lower quality gives a negative index, hence undefined, hence 0.
    return VQLingBaoTbl.getCfg(id)?.trueSkill[quality - FIRST_SKILL_QUALITY] ?? 0;
  }

  canStar(id: number, starLvId: number): boolean {
    // No cost means that there is no further star to buy, which is different from a cost that
    // cannot be met; both give false.
    const cost = starCost(id, starLvId);
    return cost !== undefined && DC.chkItemCostEnough(cost, false);
  }

  canLevel(pos: number): boolean {
    const level = this.getSlotLv(pos);
    const cost = levelCost(level);
    // Three things must hold: a next level exists, the cap of the character's level is not reached
    // and the cost can be paid.
    return (
      cost !== undefined && level < levelCap(DC.selfVo.cLv) && DC.chkItemCostEnough(cost, false)
    );
  }

  checkBattleCanStar(type: number): boolean {
    return this.battle.lingbaoArr.some(
      ({ pos, lingbao: { cfgId } }) =>
        VQLingBaoPosTbl.getCfg(pos)?.type === type &&
        this.isLingBaoPosOpen(pos) &&
        this.canStar(cfgId, this.getLingBaoStarLv(cfgId)),
    );
  }

  checkBagCanStar(type: number): boolean {
    return this.getLingBaoBagByType(type).some(({ cfgId, starLvId }) =>
      this.canStar(cfgId, starLvId),
    );
  }

  checkLevelUp(): boolean {
    return this.filledSlots.some(({ pos }) => this.canLevel(pos));
  }

  checkLevelUpByType(type: number): boolean {
    return this.filledSlots.some(
      ({ pos }) =>
        VQLingBaoPosTbl.getCfg(pos)?.type === type &&
        this.isLingBaoPosOpen(pos) &&
        this.canLevel(pos),
    );
  }

  checkTujianCanLvUp(): boolean {
    // At the top level there is no next row and no cost, so the answer is false. Just the first
    // entry of the cost counts.
    const cost = VQLingBaoLibraryTbl.getCfg(this.battle.tujianLv + 1)?.cost.at(0);
    return cost !== undefined && DC.getItemCostNum(cost[0]) >= cost[1];
  }

  /** A red dot where a lingbao waits for its slot or its star; what only levels call for is a mark. */
  checkRedType(): ReddotType {
    const { lingbaoCanEquip1, lingbaoCanEquip2, lingbaoStar } = VQReddotConst;
    return redIf(
      [lingbaoCanEquip1, lingbaoCanEquip2, lingbaoStar].some(
        (name) => VQReddotManager.ins.getReddotCount(name) > 0,
      ),
    );
  }

  getIcon(id: number): string {
    return iconUrl(VQLingBaoTbl.getCfg(id)?.pic);
  }

  getQualityFrame(quality: number): string {
    return frameUrl(quality);
  }

  getQualityBg(quality: number): string {
    return `${EnumResUrl.VQ_EQUIP_ITEM_BG_URL}item_quality_bg_${quality}_light.png`;
  }

  sendLingBaoBattleMsg(
    presetId: number,
    lingbaoId: number,
    pos: number,
    onPlaced?: () => void,
  ): void {
    // The default of 0 lets a position without a row pass to the server, unlike getSlotInfo, which
    // locks it. Position 0 skips the test of the grade altogether.
    const { unlockLv = 0 } = VQLingBaoPosTbl.getCfg(pos) ?? {};
    if (pos !== 0 && DC.selfVo.shipGrade < unlockLv) return FloatEffect.upItems("槽位未解锁");
    const request = LingBaoOnBattleC2GS.with({ presetId, lingbaoId, pos });
    // Runs on success and on failure alike. If either path left it out, freePos would go on
    // passing over the slot.
    const end = () => this.awaiting.delete(pos);
    this.awaiting.add(pos);
    // Several may be on their way: the server takes them in their order.
    const options = { answer: LingBaoPresetGroup, parallel: true, onFailed: end };
    askRecord(this, request, options, () => {
      end();
      onPlaced?.();
    });
  }

  /** Places what the player owns of a set, its core first. `onPlaced` hears of the last. */
  applySuggestion(set: Suggestion, onPlaced?: () => void): void {
    const { curPresetId } = DC.selfVo.lingbaoUserData;
    // Worked out once, before the first request leaves: while one is under way movesFor no longer
    // drops the moves that change nothing.
    const due = this.movesFor(set);
    // The callback goes with this move alone. When there are no moves nothing is sent and onPlaced
    // is not called, so callers can ask whyNoSuggestion first.
    const last = due.at(-1);
    for (const move of due)
      this.sendLingBaoBattleMsg(curPresetId, ...move, move === last ? onPlaced : undefined);
  }

  /**
   * Undefined when there is something to place. Otherwise the text tells a set that already lies
   * as suggested from one of which the player has nothing to place.
   */
  whyNoSuggestion(set: Suggestion): string | undefined {
    if (this.movesFor(set).length > 0) return undefined;
    const hasAny = [...set.lingbao1, ...set.lingbao2].some((id) => this.posOf(id) > 0);
    return hasAny ? "已经照这一套摆着了" : "这一套里你还没有能摆的灵宝";
  }

  private movesFor({ lingbao1, lingbao2, core }: Suggestion): [id: number, pos: number][] {
    const moves: [id: number, pos: number][] = [];
    for (const [type, ids] of [
      [SlotType.Active, lingbao1],
      [SlotType.Passive, lingbao2],
    ] as const) {
      // The filter makes a new array, so the sort leaves the table's list untouched. With ids 12
      // and 15 and the core 15 the order becomes 15, 12; the others keep their order among
      // themselves.
      const owned = ids
        .filter((id) => this.getLingBaoStarLv(id) > 0)
        .sort((a, b) => Number(b === core) - Number(a === core));
      // Slots that are filled count as usable too, since a suggestion may replace what lies there.
      const usable = VQLingBaoPosTbl.getCfgByType(type).filter(
        ({ id }) => !this.getSlotInfo(id)[0] && this.isLingBaoPosOpen(id),
      );
      // Pairs the lingbao with the slots in order, as far as both reach. With three owned and two
      // slots the last one is left out, which is why the core stands first.
      usable.slice(0, owned.length).forEach(({ id }, at) => moves.push([owned[at], id]));
    }
    // Another set that is under way may still move what lies right now.
    const isMoving = isAsking(this, LingBaoOnBattleC2GS);
    // A lingbao that already lies in its slot needs no request, as long as no other placement is
    // pending.
    return moves.filter(([id, pos]) => isMoving || this.posOf(id) !== pos);
  }

  /** `onFailed` runs when the slot stays as it is. False when nothing went out. */
  sendSlotLvupMsg(slot: number, oneKey: number, onFailed?: () => void): boolean {
    const request = LingBaoSlotUpLvC2GS.with({ slot, oneKey });
    // One key leaves nothing that a second tap could pay with.
    const rests = oneKey === 1;
    // The slot levels are part of the battle data, so the answer is that whole record and views
    // hear of it through onBattleData.
    return askRecord(this, request, { answer: LingBaoBattleData, rests, onFailed });
  }

  sendPresetSaveMsg(presetId: number, onFailed?: () => void): void {
    const request = LingBaoPresetSaveC2GS.with({ presetId });
    // Saving is answered with all the presets, while renaming returns the one group that changed.
    askRecord(this, request, { answer: LingBaoUserData, parallel: true, onFailed });
  }

  sendPresetRenameMsg(presetId: number, presetName: string, onDone?: () => void): void {
    const request = LingBaoPresetRenameC2GS.with({ presetId, presetName });
    askRecord(this, request, { answer: LingBaoPresetGroup }, onDone);
  }

  sendLingBaoStarupMsg(lingbaoId: number, onFailed?: () => void): void {
    const request = LingBaoUpStarC2GS.with({ lingbaoId });
    askRecord(this, request, { answer: LingBaoUpStarGS2C, onFailed });
  }

  sendSynthesizeMsg(lingbaoId: number): void {
    // A finished lingbao arrives as an ordinary item message, which onItem adds to the bag.
    askRecord(this, LingBaoSynthesizeC2GS.with({ lingbaoId }), { answer: LingBaoItem });
  }

  /** Asks for the atlas' next level, which comes as `LingBaoBattleData`. */
  sendTujianLvUp(onFailed?: () => void): void {
    // Names the level wanted, one above the recorded one, and not just a step upward.
    ask(this, eCmdType.lingbaoTuJian, { value: [this.battle.tujianLv + 1], onFailed });
  }

  private onPresetGroup(message: LingBaoPresetGroup): void {
    const { presetGroupArr } = DC.selfVo.lingbaoUserData;
    const held = presetGroupArr.find(({ presetId }) => presetId === message.presetId);
    // A group that the record does not hold is ignored, and no event follows.
    if (!held) return;
    // Copied into the held object, so whoever refers to that group sees the change.
    held.copydata(message);
    E.ins.event(EventName.VQ_LING_BAO_PRESET_UPDATE);
  }

  private onBattleData(message: LingBaoBattleData): void {
    // The whole object is replaced, so a reference kept from before goes stale. The getters here
    // read it through DC each time for that reason.
    DC.selfVo.lingbaobattleData = message.copyOne();
    E.ins.event(EventName.VQ_LING_BAO_BATTLE_UPDATE);
  }

  private onUserData(message: LingBaoUserData): void {
    DC.selfVo.lingbaoUserData = message.copyOne();
    E.ins.event(EventName.VQ_LING_BAO_PRESET_UPDATE);
  }

  private onItem(message: LingBaoItem): void {
    DC.selfVo.bagData.addLingbao(message);
    E.ins.event(EventName.UPDATE_BAG);
  }

  private onUpStar({ lingbaoId, starLvId }: LingBaoUpStarGS2C): void {
    const held = this.owned.find(({ cfgId }) => cfgId === lingbaoId);
    // Changes the owned item in place before the event, so that listeners already read the new
    // star level.
    if (held) held.starLvId = starLvId;
    E.ins.event(EventName.VQ_LING_BAO_STAR_UPDATE);
  }
}
