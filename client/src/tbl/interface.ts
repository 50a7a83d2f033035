/*
 * Binds the sheets behind the interface, such as dialogs, chat backgrounds, heads and titles, to
 * their keys, and turns picture cells into addresses. Some tables group their rows from `onLoad`,
 * so those groups fill in load order and are empty before it. A title is shown through `setTitle`,
 * which picks a still picture or a packaged effect. The way through single pictures is
 * `loadEffect`, which loads them and hands over to `loadFinish`.
 */
import type { UILoader } from "../../../engine";
import { game } from "../game";
import { table } from "./accessor";
import { groups } from "./groups";
import { ownRecord } from "./neighbours";
import { VQ_PLAYER_URL } from "./pictures";
import * as tbl from "./rows/interface";

/** Each frame of a title's film stands this much longer than the one before. */
const TITLE_FRAME_DELAY_MS = 12;
/**
 * As a `type` argument this matches each title, whatever its own type.
 */
const ALL_TITLE_TYPES = 4;

export enum TitleState {
  Any = 0,
  Owned = 1,
  NotOwned = 2,
}

export class ServerNameTbl extends table(tbl.ServerName, "id") {
  /** One row for each block of 10000 server ids. */
  static getCfgBySvrId(svrId: number): ServerNameTbl | undefined {
    // Blocks count from 1: server 9999 is in row 1, 10000 in row 2.
    return ServerNameTbl.getCfg(Math.floor(svrId / 10000) + 1);
  }
}

export class SubscribeTbl extends table(tbl.Subscribe, "id") {}

export class VQBubbleFacilTbl extends table(tbl.VQBubbleFacil, "id") {}

export class VQChatBgTbl extends table(tbl.VQChatBg, "id") {
  static getIconUrl(id: number): string {
    const row = VQChatBgTbl.getCfg(id);
    // The extension is added here; heads, frames and titles use their cell as it stands.
    return row ? `${VQ_PLAYER_URL}chatbg/${row.ChatBg_id}.png` : "";
  }
}

export class VQDescribeTbl extends table(tbl.VQDescribe, "id") {}

export class VQDialogTbl extends table(tbl.VQDialog, "id") {}

export class VQDialogGroupTbl extends table(tbl.VQDialogGroup, "id") {}

export class VQFacialExpressionTbl extends table(tbl.VQFacialExpression, "id") {
  static readonly getCfgs = VQFacialExpressionTbl.getAllCfg;
}

export class VQGamePanelTbl extends table(tbl.VQGamePanel, "id") {
  static readonly getByCfg = VQGamePanelTbl.getCfg;
}

export class VQGameplayTutorialTbl extends table(tbl.VQGameplayTutorial, "id") {
  static readonly objByType = groups<VQGameplayTutorialTbl>();

  override onLoad(): void {
    (VQGameplayTutorialTbl.objByType[this.type] ??= []).push(this);
  }
}

export class VQHeadTbl extends table(tbl.VQHead, "id") {
  static getIconUrl(id: number): string {
    const row = VQHeadTbl.getCfg(id);
    return row ? `${VQ_PLAYER_URL}head/${row.head_id}` : "";
  }
}

export class VQHeadFrameTbl extends table(tbl.VQHeadFrame, "id") {
  static getIconUrl(id: number): string {
    const row = VQHeadFrameTbl.getCfg(id);
    return row ? `${VQ_PLAYER_URL}frame/${row.frame_id}` : "";
  }

  /**
   * An id without a row empties the icon, so no earlier frame stays behind.
   */
  static setFrame(loader: { icon: string } | null | undefined, id: number): void {
    if (loader) loader.icon = VQHeadFrameTbl.getIconUrl(id);
  }
}

export class VQHeadTitleTbl extends table(tbl.VQHeadTitle, "id") {
  static getIconUrl(id: number): string {
    const row = VQHeadTitleTbl.getCfg(id);
    return row ? `${VQ_PLAYER_URL}title/${row.title_id}` : "";
  }

  /** An animated title is the effect of a package of its own; no title clears the loader. */
  static setTitle(loader: UILoader | null | undefined, title: number): void {
    if (!loader) return;
    // An effect that is still on its way must not cover this title.
    loader.marks.requestedIcon = undefined;
    // A title without a row counts as still, and its address is empty, which clears the icon.
    const animated = (VQHeadTitleTbl.getCfg(title)?.frame ?? 0) > 0;
    // The old icon goes before the effect is requested. The other way round, an effect that came
    // at once would be wiped again.
    loader.icon = animated ? "" : VQHeadTitleTbl.getIconUrl(title);
    if (animated) game.ResManager?.getFguiRes(loader, `VQHeadTitle${title}`, "Effect");
  }

  /** Plays a title from its single pictures. */
  static loadEffect(config: VQHeadTitleTbl, loader: UILoader): void {
    game.ResManager?.loadImages(titleFrameUrls(config), () =>
      VQHeadTitleTbl.loadFinish(config, loader),
    );
  }

  static loadFinish(config: VQHeadTitleTbl, loader: UILoader | null | undefined): void {
    // The pictures load in the background, and the loader may have been disposed meanwhile.
    if (!loader || loader.isDisposed) return;
    // A picture that did not load is left out, but the others keep the delay of their own index:
    // without frame 1, a film of four has 0, 24 and 36 ms.
    const frames = titleFrameUrls(config).flatMap((url, i) => {
      const picture = game.ResManager?.getRes(url);
      return picture ? { picture, extraMs: TITLE_FRAME_DELAY_MS * i } : [];
    });
    loader.source = { frames };
    loader.playing = true;
  }

  /**
   * Titles with `is_show` 0 appear only when owned, so `NotOwned` never lists them. The sort works
   * on a filtered copy and leaves the table's order alone.
   */
  static getCfgArrByType(type: number, state = TitleState.Any): VQHeadTitleTbl[] {
    // Without an own record the set is empty, and each title counts as not owned.
    const owned = new Set(ownRecord()?.titleData.oneArr.map((title) => title.cfgId));
    return VQHeadTitleTbl.getAllCfg()
      .filter((row) => type === ALL_TITLE_TYPES || row.type === type)
      .filter((row) => row.is_show > 0 || owned.has(row.id))
      .filter(
        (row) => state === TitleState.Any || owned.has(row.id) === (state === TitleState.Owned),
      )
      .sort((a, b) => a.order - b.order);
  }
}

/**
 * A row with a reward gets a second key such as "item501"; undefined gives the others none.
 */
export class VQHeadTitleAchievenmentTbl extends table(tbl.VQHeadTitleAchievenment, "id", (row) =>
  row.reward > 0 ? `item${row.reward}` : undefined,
) {
  override onLoad(): void {
    // Written as a negation so that an empty cell is reported like 0. The row is only logged, not
    // refused.
    if (!(this.reward > 0)) console.log("VQHeadTitleAchievenmentTbl该成就无法被获得", this.id);
  }
}

export class VQNoticeTbl extends table(tbl.VQNotice, "id") {
  static getSpecial<T>(_id: number, condition: T): T {
    return condition;
  }
}

export class VQNoviceGuideTbl extends table(tbl.VQNoviceGuide, "id") {
  static readonly typeDic = groups<VQNoviceGuideTbl>();

  override onLoad(): void {
    (VQNoviceGuideTbl.typeDic[this.guidance_type] ??= []).push(this);
  }
}

export class VQNpcTbl extends table(tbl.VQNpc, "npc_id") {}

/**
 * `turnList` is a field beyond the sheet's columns, so `loadSheet` builds these rows through `new`
 * and `init` and not with its generated constructor.
 */
export class VQQuestionTbl extends table(tbl.VQQuestion, "id").of<VQQuestionTbl>() {
  static readonly groupObj = groups<VQQuestionTbl>();

  /** The next question for each answer. */
  turnList: string[] = [];

  override onLoad(): void {
    // The cell may hold a number: 4 becomes ["4"], and "2,3" becomes ["2", "3"]. The empty case is
    // split off because `"".split(",")` would give one empty entry.
    const turn = String(this.turn ?? "");
    this.turnList = turn === "" ? [] : turn.split(",");
    (VQQuestionTbl.groupObj[this.group] ??= []).push(this);
  }
}

/**
 * Used both to load and to collect the pictures, so the two lists agree. "a.png" with 4 frames
 * gives a/0.png to a/3.png in the title folder; 0 frames give an empty list.
 */
function titleFrameUrls({ title_id, frame }: VQHeadTitleTbl): string[] {
  const folder = `${VQ_PLAYER_URL}title/${title_id.split(".png")[0]}`;
  return Array.from({ length: frame }, (_, i) => `${folder}/${i}.png`);
}
