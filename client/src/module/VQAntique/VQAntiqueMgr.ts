/*
 * Answers questions about the player's artifacts and suits, and sends the requests that change
 * them. The checks and counts read the live record in DC.selfVo through the helpers at the bottom,
 * so the one copy of the collection kept here is preData. Requests for a single piece that may
 * change its look copy it first, and tellRaised compares that copy with the new record and informs
 * the views through events. The one-key raise spans two methods: levelUpAll sets the flag and the
 * copy, and onArtifactLevelupAll clears the flag and works out from the copy what was spent.
 */
import { eCmdType, fromJson, toJson } from "../../../message/commands";
import { ArtifactType, IdentifyAction } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { OneArtifactData } from "../../../message/game/OneArtifactData";
import {
  ArtifactSuitRewardTakenC2GS,
  ArtifactSuitRewardTakenGS2C,
  type ArtifactUserData,
  VQ_ArtifactAwakening_Msg,
  VQ_ArtifactInFightC2GS,
  VQ_ArtifactLevelup_Msg,
  VQ_ArtifactLevelupAllC2GS,
  VQ_ArtifactLevelupAllGS2C,
} from "../../../message/vq/VQArtifactMsg";
import { ask, askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import {
  type AttrPair,
  type ItemPair,
  VQAntiqueTbl,
  VQArtifactAwakeningTbl,
  VQArtifactSettingTbl,
  VQArtifactStarLvTbl,
  VQArtifactSuitTbl,
  VQArtifactTbl,
  VQExploreChapterCollectTbl,
  VQExploreChapterTbl,
} from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { costOfWay, tellSpent } from "../item/tellSpent";
import { GetNewFrom } from "../VQFly/GetNewFrom";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { propBAdd2A } from "../VQProp/attributes";
import { getStarQuality, showAntiqueSign, showSuit } from "./antiqueLook";
import {
  awakeningCost,
  generalFragmentOf,
  gradeForLevel,
  isWaiting,
  keptProps,
  levelCost,
  starCost,
} from "./rules";

export { showArtifactEffects, showArtifactStar, showStarList } from "./antiqueLook";

const PICTURES = "dynamic/ui/VQArtifact/";

export enum AntiqueSuitState {
  Lock = 0,
  CanActive = 1,
  Active = 2,
}

type SuitEffect = { idx: number };

/** The player's artifacts. The server owns their state; everything here follows from the record. */
export class VQAntiqueMgr {
  static get inst(): VQAntiqueMgr {
    return single(VQAntiqueMgr);
  }

  /** [1, 0] for an id that neither an artifact nor a suit has. */
  static getAntiqueOrSuitQuality(id: number): [grade: number, plus: number] {
    // One number packs both parts: a quality of 302 gives [3, 2].
    const quality = (VQArtifactTbl.getCfg(id) ?? VQArtifactSuitTbl.getCfg(id))?.quality ?? 100;
    return [Math.floor(quality / 100), quality % 100];
  }

  static checkSuitIsNew(suitId: number): boolean {
    return membersOf(suitId).some((id) => owned()[id]?.isNew);
  }

  static getSuitEffectState(
    index: number,
    active: readonly SuitEffect[],
    activatable: readonly SuitEffect[],
  ): AntiqueSuitState {
    // The active list is searched first, so an index found in both lists is Active. One found in
    // neither is Lock.
    const isIn = (list: readonly SuitEffect[]) => list.some(({ idx }) => idx === index);
    if (isIn(active)) return AntiqueSuitState.Active;
    return isIn(activatable) ? AntiqueSuitState.CanActive : AntiqueSuitState.Lock;
  }

  /** The code and the word for an integrity. A threshold of 0 ends the list. */
  static getQualityByScore(score: number): [quality: number, words: string] {
    const { integrity = [], quality = [], qualityDesc = [] } = VQArtifactSettingTbl.getCfg(1) ?? {};
    let at = 0;
    // Climbs while the score reaches the next threshold, so the thresholds have to ascend. With 0,
    // 60, 90, 0 a score of 75 stops at index 1, and 95 stops at index 2 because of the break;
    // without it the closing 0 would count as reached too. A score below the first threshold still
    // gets index 0.
    for (let i = 0; i < integrity.length && score >= integrity[i]; i++) {
      at = i;
      if (!integrity[i + 1]) break;
    }
    // Both lists run parallel to the thresholds. Where they have no entry, the result is 100 and
    // no word.
    return [quality[at] ?? 100, qualityDesc[at] ?? ""];
  }

  static getClipByQuality(quality: number): number {
    return generalFragmentOf(quality);
  }

  /** What the piece can reach: at its own star, or at the top while nobody owns it. */
  static getArtifactMaxProp(
    id: number,
    record: Pick<ArtifactUserData, "artifactArr"> = DC.selfVo.vq_artifact,
  ): AttrPair[] {
    const row = VQArtifactTbl.getCfg(id);
    const star = record.artifactArr[id]?.star ?? row?.max_star ?? 0;
    const props = row && VQArtifactStarLvTbl.getCfgByArtifactId(id, star)?.props;
    if (!props) return [];
    // The pairs are copied because propBAdd2A adds into its first argument, and the table's own
    // row must keep its values.
    const sum = props.map(([key, value]): AttrPair => [key, value]);
    propBAdd2A(sum, VQArtifactAwakeningTbl.getCfgByQuality(row.quality)?.awakening_props);
    // The awakening row is shared by all pieces of one quality, so attributes that this artifact's
    // row does not name are dropped again.
    return sum.filter(([key]) => row.prop.includes(key));
  }

  static getTotalPrice(): number {
    return DC.selfVo.artifactPrice;
  }

  static getExploreChapterCollect(chapterId: number): VQExploreChapterCollectTbl | undefined {
    const id = VQExploreChapterTbl.getCfg(chapterId)?.ChapterCollectId;
    return id === undefined ? undefined : VQExploreChapterCollectTbl.getCfg(Number(id));
  }

  static checkExploreCollectionDone(id: number): boolean {
    // An id known to VQAntiqueTbl is looked up among the antiques alone. For other ids, owning the
    // artifact or having at least one in stock is enough.
    if (VQAntiqueTbl.getCfg(id)) return Boolean(DC.selfVo.vq_antique.antiques[id]);
    return id in owned() || DC.getItemCostNum(id) > 0;
  }

  /** Brings up again what still waits for the player's eye. */
  static checkPopIdentify(): void {
    // This message is built here, not received. It serves to hand the waiting pieces to
    // showSpecialItem in the form it takes.
    const inv = new InventoryAddGS2C();
    inv.artifactArr = Object.values(owned()).filter(isWaiting);
    VQFlyMgr.inst.showSpecialItem(inv, GetNewFrom.VQDrop);
  }

  /** For a piece that is not owned: whether its fragments suffice to compose it. */
  static checkAntiqueCanUp(id: number): boolean {
    const piece = owned()[id];
    const row = VQArtifactTbl.getCfg(id);
    if (!row) return false;
    if (!piece) return DC.getItemCostNum(row.fragId) >= row.synthesizeNum;
    // The three are called without their class, which works because none of them uses `this`. Keep
    // it so when changing them.
    const { canLevelUp, canStarUp, canAwaken } = VQAntiqueMgr;
    return canLevelUp(piece) || canStarUp(piece) || canAwaken(piece);
  }

  static canLevelUp(piece: OneArtifactData): boolean {
    const cost = levelCost(piece);
    // An empty cost means that there is no further level. The length has to be tested because
    // holds is true for an empty list. The grade needed is a second gate, which stars and
    // awakening do not have.
    return cost.length > 0 && DC.selfVo.shipGrade >= gradeForLevel(piece) && holds(cost);
  }

  static canStarUp(piece: OneArtifactData): boolean {
    const cost = starCost(piece);
    return cost.length > 0 && holds(cost);
  }

  static canAwaken(piece: OneArtifactData): boolean {
    const cost = awakeningCost(piece);
    return cost.length > 0 && holds(cost);
  }

  /** The next star's; empty when there is none. */
  static getAntiqueUpCost(id: number): ItemPair[] {
    const piece = owned()[id];
    return piece ? starCost(piece) : [];
  }

  /**
   * The first argument plays no part in the result. An empty cost passes, so a caller must find
   * out by itself whether there is a next step.
   */
  static checkCost(_fragId: number, cost: readonly Readonly<ItemPair>[]): boolean {
    return holds(cost);
  }

  static getArtifactPropOffset(piece: OneArtifactData, addedLv = 0, addedStar = 0): AttrPair[] {
    return keptProps(piece, addedLv, addedStar);
  }

  static readonly getStarQuality = getStarQuality;
  static readonly showAntiqueSign = showAntiqueSign;
  static readonly showSuit = showSuit;

  /**
   * True from the one-key request until its answer or its failure. Meanwhile raise refuses single
   * level-ups, but still lets stars through.
   */
  isOneKeyLvup = false;
  /** The collection as it was before the last one-key request. */
  preData: ArtifactUserData | null = null;

  constructor() {
    // The answers to stars, awakening and fragments differ in shape, so each handler picks out its
    // own part. In artifactStarLevelup the inventory is the third entry of value1, in
    // artifactShardChange the second, both as JSON. The star handler raises no event, since the
    // callback in raise does that.
    GSMIns.onRecord(VQ_ArtifactLevelupAllGS2C, this, this.onArtifactLevelupAll)
      .onRecord(VQ_ArtifactInFightC2GS, this, () => E.ins.event(EventName.VQ_ANTIQUE_IN_FIGHT))
      .onRecord(ArtifactSuitRewardTakenGS2C, this, () => E.ins.event(EventName.VQ_ANTIQUE_UPDATE))
      .onGranted(eCmdType.artifactIdentify, this, () => E.ins.event(EventName.VQ_ANTIQUE_UPDATE))
      .onGranted(eCmdType.artifactStarLevelup, this, ({ value1: [, , inv] }) =>
        DC.onInventoryData(fromJson(inv)),
      )
      .onGranted(eCmdType.artifactShardChange, this, ({ value1: [, inv] }) => {
        // The stock is booked before the event, so that listeners which redraw find the new
        // amounts.
        DC.onInventoryData(fromJson(inv));
        E.ins.event(EventName.VQ_ANTIQUE_UPDATE);
      });
  }

  /** 0 when no suit has it. */
  getSuitIdByAntiqueId(id: number): number {
    if (!VQArtifactTbl.getCfg(id)) return 0;
    return VQArtifactSuitTbl.getAllCfg().find(({ artifact }) => artifact.includes(id))?.id ?? 0;
  }

  getSuitArtifactNum(suitId: number): number {
    return this.getAntiqueCollectPec(suitId)[0];
  }

  getAntiqueCollectPec(suitId: number): [owned: number, total: number] {
    // An unknown suit has no members and gives [0, 0], so a caller that divides must check the
    // total.
    const members = membersOf(suitId);
    return [members.filter((id) => id in owned()).length, members.length];
  }

  checkSuitMinScore(suitId: number): number {
    // A member that is not owned counts as 0 and so pulls the whole suit down to 0: scores of 80,
    // 95 and a missing third give 0.
    const scores = membersOf(suitId).map((id) => owned()[id]?.score ?? 0);
    // Math.min without arguments is Infinity, hence the test for an empty suit.
    return scores.length > 0 ? Math.min(...scores) : 0;
  }

  getSuitTotalStar(suitId: number): number {
    return membersOf(suitId).reduce((sum, id) => sum + (owned()[id]?.star ?? 0), 0);
  }

  isSuitAllAwaking(suitId: number): boolean {
    const members = membersOf(suitId);
    // `every` is true for an empty list, so without the length test an unknown suit would count as
    // awakened.
    return members.length > 0 && members.every((id) => owned()[id]?.isAwakening);
  }

  /** Those whose grade and plus level reach it. */
  getCountByQuality(quality: number): number {
    return Object.values(owned()).filter(
      ({ id }) => (VQArtifactTbl.getCfg(id)?.quality ?? 0) >= quality,
    ).length;
  }

  getCountByStar(star: number): number {
    return Object.values(owned()).filter((piece) => piece.star >= star).length;
  }

  getIcon(id: number): string {
    return ItemMgr.getItemIcon(id);
  }

  getSpine(id: number): string {
    // Empty for any type but Best, and for a Best piece whose row names no spine.
    const row = VQArtifactTbl.getCfg(id);
    return row?.type === ArtifactType.Best && row.spine ? PICTURES + row.spine : "";
  }

  /** The table on which it stands is as fine as the piece. */
  getAntiqueTableUrl(id: number): string {
    // A piece that is not owned stands on the table of grade 1, whatever its quality.
    const grade = id in owned() ? VQAntiqueMgr.getAntiqueOrSuitQuality(id)[0] : 1;
    return `${PICTURES}table/antiquetable_${grade}.png`;
  }

  getAntiqueLightUrl(id: number): string {
    if (!owned()[id]?.isAwakening) return "";
    return `${PICTURES}table/awakeninglight_${VQAntiqueMgr.getAntiqueOrSuitQuality(id)[0]}.png`;
  }

  /** One more level, or one more star. Other pieces wait for no answer to it. */
  raise(id: number, isLevelup: boolean, onFailed?: () => unknown): void {
    const piece = owned()[id];
    // What raises the whole shelf raises this one too.
    if (!piece || (isLevelup && this.isOneKeyLvup)) return;
    // Copied before the request goes out, because tellRaised needs the old star and awakening to
    // see what has changed.
    const before = piece.copyOne();
    // The request names the level or star the piece has now, not the one it is to reach.
    const level = isLevelup ? piece.lv : piece.star;
    const request = VQ_ArtifactLevelup_Msg.with({ artifactId: id, isLevelup, level });
    const { artifactId, isAuto, itemArr } = request;
    // The step travels as a JSON string, made from just these five fields.
    const step = toJson({
      artifactId,
      isLevelup,
      isAuto,
      level,
      itemArr,
    } as VQ_ArtifactLevelup_Msg);
    ask(this, eCmdType.artifactStarLevelup, { strvalue: [step], onFailed }, () =>
      isLevelup ? E.ins.event(EventName.VQ_ANTIQUE_UPDATE) : tellRaised(before),
    );
  }

  awaken(id: number): void {
    const before = owned()[id]?.copyOne();
    if (!before) return;
    const request = VQ_ArtifactAwakening_Msg.with({ artifactId: id });
    // The star stays the same here, so tellRaised recognises the success by isAwakening.
    askRecord(this, request, { answer: VQ_ArtifactAwakening_Msg }, () => tellRaised(before));
  }

  /** An empty list withdraws them. */
  deploy(ids: number[]): void {
    const request = VQ_ArtifactInFightC2GS.with({ artifactIdArr: ids });
    askRecord(this, request, { answer: VQ_ArtifactInFightC2GS, rests: true });
  }

  takeSuitReward(suitId: number, artifactId: number): void {
    const request = ArtifactSuitRewardTakenC2GS.with({ suitId, artifactId });
    askRecord(this, request, { answer: ArtifactSuitRewardTakenGS2C });
  }

  levelUpAll(region: number): void {
    // The flag and the copy are set before the request is sent, since its answer relies on both.
    // The copy must hold the old levels: the success panel prints them, and spentOn counts the
    // costs from them.
    this.isOneKeyLvup = true;
    this.preData = DC.selfVo.vq_artifact.copyOne();
    const request = VQ_ArtifactLevelupAllC2GS.with({ type: ArtifactType.Normal, region });
    // A failure has to lower the flag as well, or raise would go on refusing level-ups.
    const onFailed = () => (this.isOneKeyLvup = false);
    askRecord(this, request, { answer: VQ_ArtifactLevelupAllGS2C, onFailed });
  }

  /** Takes the "new" mark away. */
  markSeen(id: number): void {
    // A piece without the mark causes no request, so calling this repeatedly does no harm.
    if (!owned()[id]?.isNew) return;
    ask(this, eCmdType.artifactIdentify, { value: [IdentifyAction.Seen, id], quiet: true });
  }

  onArtifactLevelupAll({ artifactArr }: VQ_ArtifactLevelupAllGS2C): void {
    // Lowered before the early return, because an answer that raised nothing also ends the
    // request.
    this.isOneKeyLvup = false;
    if (artifactArr.length === 0) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAntiqueLvupSucessView, {
      args: [...artifactArr],
      showAni: enumWindowAniType.Scale,
    });
    // The costs of all raised pieces go out in one list. The live record must already hold the new
    // levels at this point, as spentOn reads them from there.
    tellSpent(artifactArr.flatMap((id) => this.spentOn(id)));
    E.ins.event(EventName.VQ_ANTIQUE_LVUP_ALL);
  }

  /** Since the last one-key request. */
  private spentOn(id: number): ItemPair[] {
    // A piece missing from the copy has no known starting level, so nothing is reported for it.
    const before = this.preData?.artifactArr[id];
    if (!before) return [];
    const piece = before.copyOne();
    // costOfWay gets the old level, the new level and a function that prices one level. That
    // function writes each level onto one working copy and asks levelCost, so preData itself keeps
    // the old levels for the panel.
    return costOfWay(before.lv, owned()[id].lv, (lv) => levelCost(Object.assign(piece, { lv })));
  }
}

/** `before`: the piece as it was when it was asked for. */
function tellRaised(before: OneArtifactData): void {
  const { id, star, isAwakening } = before;
  // Read anew after the answer. The star event goes out only when star or awakening really
  // differs, while the general update follows in either case.
  const piece = owned()[id];
  if (piece && (piece.star !== star || piece.isAwakening !== isAwakening))
    E.ins.event(EventName.VQ_ANTIQUE_STAR_CHANGE, [id, before]);
  E.ins.event(EventName.VQ_ANTIQUE_UPDATE);
}

/**
 * A function and not a constant, because the record object is replaced over time and a stored
 * reference would go stale.
 */
const owned = (): ArtifactUserData["artifactArr"] => DC.selfVo.vq_artifact.artifactArr;

const membersOf = (suitId: number): number[] => VQArtifactSuitTbl.getCfg(suitId)?.artifact ?? [];

/**
 * Each entry is compared with the stock by itself, and having exactly the amount is enough. An
 * empty cost is held.
 */
const holds = (cost: readonly Readonly<ItemPair>[]): boolean =>
  cost.every(([key, amount]) => DC.getItemCostNum(key) >= amount);

/**
 * Gives listeners the argument types of this event. They have to match the list that tellRaised
 * sends.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_ANTIQUE_STAR_CHANGE]: [id: number, before: OneArtifactData];
  }
}
