/*
 * Decides for a banner's row whether it is hidden, where a tap leads and when its countdown ends.
 * The row's `subtype` picks a handler class from a table, and each class overrides only what
 * differs from a base that is shown, jumps to a panel and has no end. Callers use the static
 * methods at the bottom, which build a handler for each question; handlers keep no state between
 * calls.
 */
import { zvCfg } from "../../../../cfg/zvCfg";
import { enumShopLimitType } from "../../../../message/enums";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { UINameConst } from "../../../manager/FGUI";
import type { VQActivityFastTbl } from "../../../tbl";
import { SECONDS_PER_WEEK, timeOfDay, weekStart } from "../../../utils/calendar";
import { DateUtil } from "../../../utils/DateUitl";
import { SDKUtils } from "../../../utils/SDKUtils";
import { ServerTime } from "../../../utils/ServerTime";
import { JumpView } from "../../jump/JumpView";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { VQActivityManager } from "../VQActivityManager";

/** `VQActivityfast.subtype` */
export enum BannerKind {
  /**
   * These numbers are matched against the rows, so renumbering a kind would send its banners to
   * another handler.
   */
  Activity = 1,
  Assistant = 2,
  Question = 3,
  WechatAccount = 4,
  WeeklyGiftPack = 5,
}

/** A banner whose `function` is a row of `VQGamePanel`, and which has no end. */
class HandleBase {
  isHidden(_cfg: VQActivityFastTbl): boolean {
    return false;
  }

  goTo(cfg: VQActivityFastTbl): void {
    JumpView.jump(cfg.function);
  }

  getET(_cfg: VQActivityFastTbl): number {
    return 0;
  }
}

/** Its `function` is an entrance position. */
class ActivityHandle extends HandleBase {
  override isHidden(cfg: VQActivityFastTbl): boolean {
    return !VQActivityManager.ins.getEntranceVisible(cfg.function);
  }

  override goTo(cfg: VQActivityFastTbl): void {
    // The first of `params` is handed on as well; a row without any passes undefined.
    VQActivityManager.ins.openActivity(cfg.function, cfg.params?.[0]);
  }

  override getET(cfg: VQActivityFastTbl): number {
    return VQActivityManager.ins.getCountEnd(cfg.function);
  }
}

class AssistantHandle extends HandleBase {
  override isHidden(): boolean {
    return !zvCfg.openAssistant;
  }
}

class QuestionHandle extends HandleBase {
  override isHidden(): boolean {
    return !zvCfg.openQuestionnaire;
  }

  /**
   * Opens the questionnaire through the SDK; the row's `function` plays no part in it.
   */
  override goTo(): void {
    SDKUtils.openQuestionnaire();
  }
}

class WechatAccountHandle extends HandleBase {
  override isHidden(): boolean {
    // Either flag is enough to hide it: with `isqgame` set it stays hidden even if the account is
    // switched on.
    return zvCfg.isqgame || !zvCfg.openWechatAccount;
  }
}

class WeeklyGiftPack extends HandleBase {
  /** Among the packs of the day he would look for it in vain. */
  override goTo(cfg: VQActivityFastTbl): void {
    // The shop is opened by an event and not through `JumpView.jump`, so whether the player may go
    // there is asked here first.
    if (!JumpView.mayJump(cfg.function)) return;
    const { VQCycleShopView: packs } = UINameConst;
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_SHOP_MAIN_VIEW, [
      true,
      packs.uiName,
      enumShopLimitType.week,
    ]);
  }

  override getET(): number {
    const begin = timeOfDay(DateUtil.resetHour); // as that of the basket behind it
    // The start of the running week plus 604,800 seconds, which is the next weekly reset. A week
    // that began at 1,000,000 ends at 1,604,800.
    return weekStart(ServerTime.serverTime, begin) + SECONDS_PER_WEEK;
  }
}

/**
 * A `subtype` without an entry gives undefined, and `handleOf` then falls back to the base: shown,
 * a plain jump, no end.
 */
const handles: Record<number, typeof HandleBase | undefined> = {
  [BannerKind.Activity]: ActivityHandle,
  [BannerKind.Assistant]: AssistantHandle,
  [BannerKind.Question]: QuestionHandle,
  [BannerKind.WechatAccount]: WechatAccountHandle,
  [BannerKind.WeeklyGiftPack]: WeeklyGiftPack,
};

const handleOf = (cfg: VQActivityFastTbl): HandleBase => new (handles[cfg.subtype] ?? HandleBase)();

/** Asks the handler of a banner's kind. */
export class BannerHandle {
  static isHidden(cfg: VQActivityFastTbl): boolean {
    // The function lock comes first and holds for all kinds; the handler is asked only once the
    // function is open.
    return !VQFunctionOpenMgr.ins.isOpen(cfg.functionOpen) || handleOf(cfg).isHidden(cfg);
  }

  static goTo(cfg: VQActivityFastTbl): void {
    handleOf(cfg).goTo(cfg);
  }

  /** Up to when it counts, in the server's seconds; 0 for one without an end. */
  static getET(cfg: VQActivityFastTbl): number {
    return handleOf(cfg).getET(cfg);
  }
}
