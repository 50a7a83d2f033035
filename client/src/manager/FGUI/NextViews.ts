import { resources, stage, timer, type UIObject, whenDrawn } from "../../../../engine";
import { bytesOf, paintAhead, rehearse, type Sight } from "../../../../engine/res/ahead";
import { UI_VQFloatPromptItem } from "../../../res/ui/VQCommon/prompts";
import { single } from "../../single";
import { LocalUtil } from "../../utils/LocalUtil";
import { E } from "../E";
import { EventName } from "../EventName";
import { FGUIManager } from "./FGUIManager";
import { firstPageOf } from "./firstPages";
import { isNetworkThere } from "./loadFailure";
import type { UIInfo } from "./UIInfo";
import { UINameConst } from "./UINameConst";
import { makeForRehearsal } from "./viewClasses";

const WAYS_KEY = "vq_waysTaken";
const MOST_WAYS = 10;
const LOOK_MS = 250;
/** More than the main screen and the pages over it lead to: each forgotten one costs a long task again. */
const MOST_KNOWN = 64;
/** Beyond 88 MiB the pictures that nobody shows make way for new ones. */
const MOST_BYTES = 80 * 2 ** 20;
/** Backdrops and the like: few, and most of the memory. */
const LARGE_BYTES = 2 ** 18;

/** A control that opens a view. */
interface Entrance {
  readonly button: UIObject;
  readonly leadsTo: () => UIInfo | null;
}

/**
 * Paints the views that the player is likely to open next, while the page that he looks at rests.
 * What he has opened from a page comes first, the latest before all; then the page's entrances,
 * from the thumb up. The small pictures of all of them, which are many, take little room; then as
 * many views as possible get their large ones.
 */
export class NextViews {
  static get ins(): NextViews {
    return single(NextViews);
  }

  private entrances: Entrance[] = [];
  /** The pictures of the views that were looked at last. */
  private readonly sights = new Map<UIInfo, Sight[]>();
  /** A view may have something to say as it opens. */
  private notice: Sight[] | undefined;
  private readonly waysTaken = { ...LocalUtil.getAnyLocal<Record<string, string[]>>(WAYS_KEY) };
  private isPainting = false;
  /** Until a view opens or closes, or pictures are let go, there is no more to do. */
  private bytesWhenDone = Infinity;

  /** Without a page there is nothing to paint. */
  start(): void {
    if (!stage.canvas) return;
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    timer.loop(LOOK_MS, this, this.look);
  }

  addEntrance(button: Entrance["button"], leadsTo: Entrance["leadsTo"]): void {
    if (stage.canvas) this.entrances.push({ button, leadsTo });
  }

  /** Those of the page on top, the likeliest first. */
  likely(): UIInfo[] {
    this.entrances = this.entrances.filter(({ button }) => !button.destroyed);
    const inView = this.entrances.filter(({ button }) => button.isShowing && !button.grayed);
    const top = ({ button }: Entrance) => button.localToGlobalRect().y;
    inView.sort((a, b) => top(b) - top(a));
    const taken = this.waysTaken[FGUIManager.ins.topPageName] ?? [];
    const views = [
      UINameConst.VQGetRewardView, // the next tap may bring a gain, on any page
      ...taken.map((name) => UINameConst.getUIInfoByKey(name)),
      ...inView.map(({ leadsTo }) => leadsTo()),
    ];
    return [...new Set(views)].filter(
      (view) => view?.view && !FGUIManager.ins.getActivePanel(view.uiName),
    ) as UIInfo[];
  }

  private onPanel(opens: boolean, uiName: string): void {
    this.bytesWhenDone = Infinity;
    const { topPageName: page } = FGUIManager.ins;
    if (!opens || !page || page === uiName) return;
    const others = (this.waysTaken[page] ?? []).filter((name) => name !== uiName);
    this.waysTaken[page] = [uiName, ...others].slice(0, MOST_WAYS);
    LocalUtil.setAnyLocal(WAYS_KEY, this.waysTaken);
  }

  private look(): void {
    const isDone = resources.memoryBytes >= this.bytesWhenDone;
    if (this.isPainting || isDone || !this.isAtRest()) return;
    this.isPainting = true;
    void this.paint().finally(() => (this.isPainting = false));
  }

  private async paint(): Promise<void> {
    const page = FGUIManager.ins.topPageName;
    const goesOn = async () => {
      await whenDrawn(); // what moves on the page asks for a picture now and then
      return this.isAtRest() && FGUIManager.ins.topPageName === page;
    };
    this.notice ??= await rehearse(() => UI_VQFloatPromptItem.create());
    if (!(await paintAhead(this.notice, goesOn))) return;
    const backdrops: { sights: Sight[]; bytes: number }[] = [];
    for (const view of this.likely()) {
      if (!(await goesOn())) return;
      const sights = await this.sightsOf(view);
      const large = sights.filter((sight) => bytesOf(sight) > LARGE_BYTES);
      backdrops.push({ sights: large, bytes: large.reduce((sum, one) => sum + bytesOf(one), 0) });
      if (resources.memoryBytes > MOST_BYTES) continue;
      const small = sights.filter((sight) => !large.includes(sight));
      if (!(await paintAhead(small, goesOn))) return;
    }
    backdrops.sort((a, b) => a.bytes - b.bytes);
    for (const { sights, bytes } of backdrops) {
      if (resources.memoryBytes + bytes > MOST_BYTES) break;
      if (!(await paintAhead(sights, goesOn))) return;
    }
    this.bytesWhenDone = resources.memoryBytes;
  }

  private async sightsOf(view: UIInfo): Promise<Sight[]> {
    let sights = this.sights.get(view);
    if (!sights) {
      const page = firstPageOf(view);
      sights = await this.rehearse(view);
      if (page) sights.push(...(await this.rehearse(page)));
    }
    this.sights.delete(view);
    this.sights.set(view, sights);
    const [oldest] = this.sights.keys();
    if (this.sights.size > MOST_KNOWN) this.sights.delete(oldest);
    return sights;
  }

  private async rehearse(view: UIInfo): Promise<Sight[]> {
    await FGUIManager.ins.preload(view);
    const sights = await rehearse(() => makeForRehearsal(view));
    this.share(sights);
    return sights;
  }

  /** Views have most of their parts in common: each picture is kept once, whoever shows it. */
  private share(sights: Sight[]): void {
    const known = new Map([...this.sights.values()].flat().map((one) => [one.picture.key, one]));
    for (const sight of sights)
      sight.picture = known.get(sight.picture.key)?.picture ?? sight.picture;
  }

  /** Nobody waits for a view, and files would come. */
  private isAtRest(): boolean {
    const { openingUIArr } = FGUIManager.ins;
    return isNetworkThere() && openingUIArr.length === 0 && !FGUIManager.isFight();
  }
}
