/*
 * Holds the client's copy of the name book's records and answers the views' questions about books,
 * bonds, skills and towers. The handlers set up in the constructor take the server's records in: a
 * whole one replaces the copy, a smaller one updates its own part, and an event then tells the
 * views. The query methods work from this copy, the tables and the bag and change nothing, so a
 * raise shows only once the server's record has come.
 */
import { MainBottomBtnEm } from "../../../message/enums";
import {
  FairyAbyss,
  FairyFetter,
  type FairyFetterEffect,
  FairyTower,
  UpgradeFairySkillC2GS,
  UpgradeFetterGS2C,
  UserFairyData,
} from "../../../message/game/FairyMsg";
import { game } from "../../game";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import {
  type AttrPair,
  type ItemPair,
  VQFairyBadgeTbl,
  type VQFairyFettetesEffectTbl,
  VQFairyFettetsTbl,
  VQFairySkillTbl,
  VQMuteTowerTbl,
  VQPropTbl,
} from "../../tbl";
import { FightState } from "../combat/server-combat";
import { frameUrl } from "../item/rewardLook";
import {
  bookProps,
  gradeBySoul,
  hasBadges,
  skillCost,
  skillsOf,
  starsOf,
  TOP_SKILL_LEVEL,
  wantedBadges,
} from "./rules/book";
import { untouchedTower } from "./rules/tower";
import { type FetterProp, FettersType, type YMLPlayPage } from "./VQYaoMimgLuData";

const DIFFICULTIES: Record<number, string | undefined> = {
  1: "简单",
  2: "普通",
  3: "困难",
  4: "英雄",
  5: "深渊",
};
const FETTER_NAMES: Record<number, string | undefined> = {
  [FettersType.ATK]: "攻击",
  [FettersType.HP]: "生命",
};

/** The name book: its bonds and skills, the silent towers and the abyss. The server owns all of it. */
export class VQYaoMingLuMgr {
  static get ins(): VQYaoMingLuMgr {
    return single(VQYaoMingLuMgr);
  }

  static sendSkillLvUpMsg(fairyBookType: number, skillId: number, nextLv: number): void {
    // A double tap that learns it does not pay for its next level.
    askRecord(VQYaoMingLuMgr.ins, UpgradeFairySkillC2GS.with({ fairyBookType, skillId, nextLv }), {
      answer: FairyFetter,
      rests: nextLv === 1,
    });
  }

  /**
   * The hundreds of the quality choose the frame: 305 gives 3. An unknown badge counts as 100 and
   * gets frame 1.
   */
  static getQualityFrame(badgeId: number): string {
    return frameUrl(Math.floor((VQFairyBadgeTbl.getCfg(badgeId)?.qality ?? 100) / 100));
  }

  static closeAllYMLUI(): void {
    const {
      VQYaoMingLuMainView,
      VQYaoMingLuFettersView,
      VQYaoMingLuPlayMainView,
      VQMuteTowerEnterView,
    } = UINameConst;
    FGUIManager.ins.closePanel(UINameConst.VQRoleView.uiName);
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, [MainBottomBtnEm.None]);
    for (const { uiName } of [
      VQYaoMingLuMainView,
      VQYaoMingLuFettersView,
      VQYaoMingLuPlayMainView,
      VQMuteTowerEnterView,
    ])
      FGUIManager.ins.closePanel(uiName);
  }

  /** The floor of the last challenge: while it is still the one to fight, that challenge was lost. */
  challengedId = 0;

  /**
   * Starts as an empty record, so questions asked before the server's first one find no books
   * instead of failing.
   */
  private data = new UserFairyData();

  constructor() {
    GSMIns.onRecord(UserFairyData, this, this.onFairyData)
      .onRecord(FairyAbyss, this, this.onAbyss)
      .onRecord(UpgradeFetterGS2C, this, this.onFetterRaised)
      .onRecord(FairyFetter, this, this.onBook)
      .onRecord(FairyTower, this, this.onTower)
      // A floor whose fight breaks off with the line is not lost.
      .on("close", this, () => {
        // A fight in its Ending state keeps its floor, since its outcome stands. In any other
        // state, or with no combat manager or fight at all, the floor is forgotten.
        const isTold = game.VQServerCombatMgr?.ins.fight?.state === FightState.Ending;
        if (!isTold) this.challengedId = 0;
      });
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_YML_PLAY_MAIN_VIEW, this, this.openOrClosePlay);
  }

  /**
   * The live record and not a copy: smaller records change it in place, and a whole one puts a new
   * object here. Ask again after an event instead of holding on to it, and do not write to it.
   */
  getYMLData(): UserFairyData {
    return this.data;
  }

  getBook(type: number): FairyFetter | undefined {
    return ofBook(this.data.fetterArr, type);
  }

  /**
   * Always gives a tower: one without a record is answered by an untouched one, which is not
   * stored.
   */
  getTower(type: number): FairyTower {
    return ofBook(this.data.towerArr, type) ?? untouchedTower(type);
  }

  getFettersData(type: number, fetterId: number): FairyFetterEffect | undefined {
    return this.getBook(type)?.effectArr.find((effect) => effect.fetterId === fetterId);
  }

  /** Nothing at the last star. */
  getNextStar({ id, fairyNamebook_ID }: VQFairyFettetsTbl): VQFairyFettetesEffectTbl | undefined {
    // The stars are listed from the first on, so the level reached is also the index of the next:
    // level 2 gives the third row, and with five rows level 5 gives undefined. A bond without a
    // record starts at 0.
    return starsOf(id).at(this.getFettersData(fairyNamebook_ID, id)?.starLv ?? 0);
  }

  getSoulByType(type: number): [grade: number, soul: number, threshold: number] {
    // A book without a record has a soul of 0, and its grade and threshold are worked out from
    // that.
    const soul = this.getBook(type)?.soul ?? 0;
    const [grade, threshold] = gradeBySoul(type, soul);
    return [grade, soul, threshold];
  }

  /** By badge: how many more the bonds take. */
  getWantedBadges(): Map<number, number> {
    return wantedBadges(this.data.fetterArr, DC.getBagData().badgeArr);
  }

  checkFettersCosts(costs: readonly Readonly<ItemPair>[]): boolean {
    return hasBadges(DC.getBagData().badgeArr, costs);
  }

  getProp({ fetterEffecer, getSoul }: VQFairyFettetesEffectTbl): FetterProp[] {
    const props = fetterEffecer.map(([key, value]) => {
      const unit = VQPropTbl.getCfg(key)?.unit ?? "";
      return {
        key,
        name: VQPropTbl.getName(key),
        unit,
        val: unit === "%" ? Math.round(value) / 100 : value,
      };
    });
    // The soul a star brings is no attribute of the table, so it is added by hand as the last
    // entry.
    return [...props, { key: "soul", name: "缚灵值", unit: "", val: getSoul }];
  }

  getPropByType(type: number, withSkills: boolean): AttrPair[] {
    return bookProps(this.getBook(type), withSkills);
  }

  getTowerIdByType(type: number): number {
    return this.getTower(type).towerId;
  }

  getLevelName(towerId: number): string {
    const row = VQMuteTowerTbl.getCfg(towerId);
    // Difficulty 3 and level 12 read 困难第12层. An unknown difficulty leaves only the level, and an
    // unknown floor an empty text.
    return row ? `${DIFFICULTIES[row.storyDifficulty] ?? ""}第${row.storyLevel}层` : "";
  }

  getFettersTypeName(type: number): string {
    return FETTER_NAMES[type] ?? "";
  }

  /**
   * `level` is the one already reached. The book's grade is not looked at here: a caller must
   * check that the skill is unlocked, as hasRise does.
   */
  canSkillLvUp(type: number, skillId: number, level: number): boolean {
    const next =
      level < TOP_SKILL_LEVEL ? VQFairySkillTbl.getCfgBySkill(skillId, level + 1) : undefined;
    // An empty cost list makes the answer no, rather than a raise for nothing.
    const cost = skillCost(skillId, level + 1);
    return (
      next !== undefined &&
      this.getSoulByType(type)[1] >= next.upneedExp &&
      cost.length > 0 &&
      DC.chkItemCostEnough(cost, false)
    );
  }

  canRaiseBond(row: VQFairyFettetsTbl): boolean {
    const next = this.getNextStar(row);
    return next !== undefined && this.checkFettersCosts(next.needBadge);
  }

  /** A bond or a skill of the book can be raised now. */
  hasRise(type: number): boolean {
    // Needed only for the skills, whose unlockGrade is checked beside canSkillLvUp; bonds depend
    // on their badges alone.
    const [grade] = this.getSoulByType(type);
    return (
      VQFairyFettetsTbl.getFettersByType(type).some((row) => this.canRaiseBond(row)) ||
      skillsOf(type, this.getBook(type)).some(
        ({ skillId, lv, unlockGrade }) =>
          grade >= unlockGrade && this.canSkillLvUp(type, skillId, lv),
      )
    );
  }

  private openOrClosePlay(opens: boolean, page?: YMLPlayPage): void {
    const view = UINameConst.VQYaoMingLuPlayMainView;
    if (opens) FGUIManager.ins.createOrOpenPanel2(view, { args: page });
    else FGUIManager.ins.closePanel(view.uiName);
  }

  private onFairyData(data: UserFairyData): void {
    // A copy of its own, because later records are written into it in place.
    this.data = data.copyOne();
    // The whole record starts afresh, so no earlier challenge counts as lost against it.
    this.challengedId = 0;
    E.ins.event(EventName.VQ_YML_DATA_REFRESH);
  }

  private onAbyss(abyss: FairyAbyss): void {
    this.data.abyss.copydata(abyss);
    E.ins.event(EventName.VQ_YML_DATA_REFRESH);
  }

  /**
   * The message names the bond but carries its whole book, so the bond's row tells which book to
   * update. A bond missing from the table is ignored and raises no event.
   */
  private onFetterRaised({ fetterId, fetter }: UpgradeFetterGS2C): void {
    const row = VQFairyFettetsTbl.getCfg(fetterId);
    if (!row) return;
    keep(this.data.fetterArr, fetter, row.fairyNamebook_ID);
    E.ins.event(EventName.VQ_YML_FETTERS_STARUP, [fetterId]);
  }

  private onBook(book: FairyFetter): void {
    keep(this.data.fetterArr, book, book.fairyBookType);
    E.ins.event(EventName.VQ_YML_FAIRY_FETTERS_REFRESH, [book.fairyBookType]);
  }

  private onTower(tower: FairyTower): void {
    keep(this.data.towerArr, tower, tower.fairyBookType);
    E.ins.event(EventName.VQ_MUTE_TOWER_INFO_REFRESH, [tower.fairyBookType]);
  }
}

function ofBook<R extends { fairyBookType: number }>(records: R[], type: number): R | undefined {
  return records.find((record) => record.fairyBookType === type);
}

/**
 * Writes into the held record, so a book or tower already handed out sees the change. The first of
 * its type is added as a copy, which keeps the list apart from the message.
 */
function keep<R extends { fairyBookType: number; copydata(from: object): unknown; copyOne(): R }>(
  records: R[],
  record: R,
  type: number,
): void {
  const held = ofBook(records, type);
  if (held) held.copydata(record);
  else records.push(record.copyOne());
}

declare module "../../manager/E" {
  // Types the arguments of these events: each tuple must match the array given to E.ins.event in
  // the handlers above. VQ_YML_DATA_REFRESH is raised without arguments and has no entry here.
  interface Payloads {
    [EventName.VQ_YML_FETTERS_STARUP]: [fetterId: number];
    [EventName.VQ_YML_FAIRY_FETTERS_REFRESH]: [bookType: number];
    [EventName.VQ_MUTE_TOWER_INFO_REFRESH]: [bookType: number];
  }
}
