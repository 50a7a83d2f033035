/*
 * Applies small server notices about name, looks, titles, skins and skills to the player's own
 * record. Where an event follows, the handler raises it after the change, so that listeners read
 * the new values. The name and title events are also heard here and passed on as one
 * VQ_FACE_RENEWED with the record itself.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { enumItemType, LookKind, RoleChangeKind, TitleNoticeKind } from "../../../message/enums";
import { GuideChgNicknameMSG, UserBindMsg } from "../../../message/game/GLoginMsg";
import { OneEnergyCoreData, ShipOrEC_LvMsg } from "../../../message/game/RoleMsg";
import { SkillMSG } from "../../../message/game/SkillMSG";
import { OneTitleData, TitleNoticeMsg } from "../../../message/game/TitleMsg";
import { VQ_OpenLoong_Msg } from "../../../message/vq/VQAntiqueMsg";
import { game } from "../../game";
import { VQItemTbl, z7z8Tbl } from "../../tbl";
import { E } from "../E";
import { EventName } from "../EventName";
import { GSMIns } from "./DC";
import { mergeEntry } from "./mergeEntry";
import { Tasks } from "./Tasks";

/** The small notices that keep the role's name, looks and skills current. */
export abstract class RoleNotices extends Tasks {
  override init(): void {
    super.init();
    GSMIns.onRecord(GuideChgNicknameMSG, this, this.onGuideChgNicknameMSG)
      .onRecord(UserBindMsg, this, ({ userBind }) => (this.selfVo.googleUID = userBind))
      .onGranted(eCmdType.changeTitle, this, this.onChangeTitle)
      .onRecord(OneTitleData, this, this.onOneTitleData)
      .onRecord(TitleNoticeMsg, this, this.onTitleMsg)
      .onRecord(OneEnergyCoreData, this, this.onOneEnergyCoreData)
      .onRecord(ShipOrEC_LvMsg, this, this.onShipOrECLvMsg)
      .onRecord(SkillMSG, this, this.onSkillMsg)
      .onRecord(VQ_OpenLoong_Msg, this, this.onLoongMsg);
    // RecordUpdates raises the first of these events too, when rewriting the record has changed
    // the looks, so that path ends here as well.
    const tellFace = () => E.ins.event(EventName.VQ_FACE_RENEWED, [this.selfVo]);
    E.ins
      .on(EventName.VQ_NICKNAME_OR_HEADICON_CHANGED, this, tellFace)
      .on(EventName.VQ_TITLE_DATA_CHANGED, this, tellFace);
  }

  onGuideChgNicknameMSG(msg: GuideChgNicknameMSG): void {
    const { nickname, headIcon, headUrl, sex, chat: curChat } = msg;
    // The message's chat is the record's curChat. The partner id lives in a nested record and is
    // set apart.
    Object.assign(this.selfVo, { nickname, headIcon, headUrl, sex, curChat });
    this.selfVo.vq_partner.id = msg.partner;
    E.ins.event(EventName.VQ_NICKNAME_OR_HEADICON_CHANGED, [msg]);
  }

  onChangeTitle({ value2: [, kind, id] }: Granted<eCmdType.changeTitle>): void {
    if (kind === LookKind.ChatFrame) this.selfVo.curChat = id;
    else this.selfVo.headIcon = id;
    E.ins.event(EventName.VQ_NICKNAME_OR_HEADICON_CHANGED);
  }

  /** Frames only: titles proper belong to the head-title feature. */
  onOneTitleData(msg: OneTitleData): void {
    const { chatArr, hfArr } = this.selfVo.titleData;
    const type = VQItemTbl.getCfg(msg.cfgId)?.type;
    // An id that the item table lacks has no type and ends here too.
    if (type !== enumItemType.tp_31 && type !== enumItemType.tp_8) return;
    mergeEntry(type === enumItemType.tp_31 ? chatArr : hfArr, msg, "cfgId");
    E.ins.event(EventName.VQ_SETTING_TITLE_MSG, [enumItemType.tp_8]);
  }

  onTitleMsg({ type, val }: TitleNoticeMsg): void {
    const { selfVo } = this;
    // -1 when the title is not held. Drop tests for it because splice(-1, 1) would remove the last
    // title instead.
    const at = selfVo.titleData.oneArr.findIndex((title) => title.cfgId === val);
    if (type === TitleNoticeKind.Wear) {
      // A negative val is stored as 0, the same value that is left after the worn title is
      // dropped.
      selfVo.curTitle = Math.max(val, 0);
    } else if (type === TitleNoticeKind.Drop && at >= 0) {
      selfVo.titleData.oneArr.splice(at, 1);
      // Dropping 12 while 15 is worn leaves 15 on.
      if (selfVo.curTitle === val) selfVo.curTitle = 0;
    }
    E.ins.event(EventName.VQ_TITLE_DATA_CHANGED, [type]);
  }

  onOneEnergyCoreData(core: OneEnergyCoreData): void {
    mergeEntry(this.selfVo.ecData.arr, core, "id");
    E.ins.event(EventName.DYSON_SPHERE_DATA_REFRESH);
  }

  /** The growth views hear the other kinds themselves. */
  onShipOrECLvMsg({ type, idx, curLv }: ShipOrEC_LvMsg): void {
    const { selfVo } = this;
    // What curLv means depends on the kind: a level for Cultivation and SuitLevel, a skin id for
    // the three skin kinds. Only Cultivation reads idx. A kind without a case changes nothing and
    // raises nothing.
    switch (type) {
      case RoleChangeKind.Cultivation:
        selfVo.shipLvArr[idx] = curLv;
        E.ins.event(EventName.VQ_CULTIVATION_REFRESH);
        break;
      case RoleChangeKind.SkinWorn:
        selfVo.shipSkinId = curLv;
        E.ins.event(EventName.MAIN_SHIP_SKIN_CHANGED, curLv);
        break;
      case RoleChangeKind.SkinUnlocked:
        selfVo.shipSkinIdArr.push(curLv);
        // A new skin is noted twice, in the record's list and in this map, before the event goes
        // out.
        z7z8Tbl.newMainShipSkinIds.set(curLv, 1);
        E.ins.event(EventName.MAIN_SHIP_SKIN_UNLOCK, curLv);
        break;
      case RoleChangeKind.MiniGameSkin:
        selfVo.killvirusSkinIdArr.push(curLv);
        z7z8Tbl.newPlaneSkinIds.set(curLv, 1);
        E.ins.event(EventName.KILL_VIRUS_PLANE_SKIN_UNLOCK, curLv);
        break;
      case RoleChangeKind.SuitLevel:
        selfVo.shipLvSuit = curLv;
        E.ins.event(EventName.VQ_CULTIVATION_REFRESH);
    }
  }

  onSkillMsg(skill: SkillMSG): void {
    // The level manager is told before the record changes, so at the time of this call skillArr
    // still has the old level.
    game.LevelMgr?.inst.onSkillChangeMsg(skill);
    const held = this.selfVo.skillArr.find(({ id }) => id === skill.id);
    // Only the level of a held skill changes. A new skill is copied, so that the record does not
    // share the message's object.
    if (held) held.lv = skill.lv;
    else this.selfVo.skillArr.push(skill.copyOne());
  }

  onLoongMsg({ openId }: VQ_OpenLoong_Msg): void {
    this.selfVo.vq_antiqueData.loong = openId;
    E.ins.event(EventName.VQ_LOONG_CHANGE);
    game.FGUITipsManager?.ins.getData(EventName.VQ_LOONG_LVUP).show();
  }
}

declare module "../E" {
  interface Payloads {
    /**
     * onChangeTitle and RecordUpdates raise this without msg, so listeners cannot count on it.
     */
    [EventName.VQ_NICKNAME_OR_HEADICON_CHANGED]: [msg?: GuideChgNicknameMSG];
    [EventName.VQ_SETTING_TITLE_MSG]: [type: enumItemType];
    [EventName.VQ_TITLE_DATA_CHANGED]: [kind?: TitleNoticeKind | 0];
    [EventName.MAIN_SHIP_SKIN_CHANGED]: [skinId: number];
    [EventName.MAIN_SHIP_SKIN_UNLOCK]: [skinId: number];
    [EventName.KILL_VIRUS_PLANE_SKIN_UNLOCK]: [skinId: number];
  }
}
