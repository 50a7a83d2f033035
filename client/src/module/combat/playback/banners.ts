/** What the battle screen shows across itself before a great cast. */
import {
  AsyncTask,
  chance,
  clamp,
  type Coroutine,
  type DisplayNode,
  Skeleton,
  type Transition,
  type UIObject,
} from "../../../../../engine";
import { Camps } from "../../../../message/enums";
import { RandomSkill, SkillBanner } from "../../../../res/ui/VQSkillBanner";
import { SpineSlotChangeMgr } from "../../../manager/SpineSlotChangeMgr";
import { VQSkillClientTbl, VQSkillUITbl } from "../../../tbl";
import { popBigSkillUIEffect } from "../../../utils/VQViewUtils/battleView";
import { getActorName } from "../../../utils/VQViewUtils/heroRecords";
import { VQResUrlEm } from "../../../VQDefines";
import { getLastCombatPlayer } from "./player";
import type { Actor } from "./records";
import { CombatSound, playCombatSound } from "./sounds";

/** Of the figure in a banner, whatever its own size. With a wider trunk it would lie over the words. */
const FIGURE_HEIGHT = 300;
const MOST_FIGURE_WIDTH = 240;
/** Faster than this a name cannot be read, at whatever speed the fight is played. */
const MOST_SPEED = 1.25;
/** A second banner in one turn is not news any more. */
const REPEAT_SPEED = 1.5;

/** `VQSkillUI.playType` */
enum BannerType {
  Half = 1,
  Warning,
  Treasure,
}

export interface BigSkillSlot {
  skillId?: number;
  /** What the button shows. */
  icon?: string;
  skillBtn: UIObject;
  fbSkillReadyBar?: UIObject;
}

/** Plays a component's transition, and disposes of the component when that ends or is given up. */
class Showing extends AsyncTask {
  constructor(
    private readonly component: DisplayNode,
    transition: Transition,
    speed = 1,
  ) {
    super();
    transition.timeScale = speed * clamp(getLastCombatPlayer()?.timeScale ?? 1, 1, MOST_SPEED);
    transition.play(() => {
      this.abort();
      this.defaultOnFinished();
    });
  }

  override abort(): void {
    this.component.dispose();
  }
}

/** `onMark` is called on `owner` as the banner stands: the field darkens then. */
export async function showSkillUIEffect(
  ui: DisplayNode,
  co: Coroutine,
  owner: object | null,
  slots: readonly BigSkillSlot[],
  skillId: number,
  caster: Actor,
  skillCounter: number,
  onMark?: () => void,
): Promise<void> {
  const cfg = VQSkillClientTbl.getCfg(skillId);
  const row = VQSkillUITbl.getCfg(cfg?.skillUIId ?? 0);
  if (!cfg || !row) return;
  const isOwn = caster.camp === Camps.Blue;
  const slot = isOwn ? slots.find((one) => one.skillId === skillId) : undefined;
  if (slot) {
    const { skillBtn: button, fbSkillReadyBar: readyBar } = slot;
    if (readyBar) readyBar.visible = false;
    const { x, y } = button.localToNode(ui, button.width / 2, button.width / 2);
    popBigSkillUIEffect(ui, slot.icon ?? cfg.getSkillIcon(), x, y);
  }

  const banner = ui.addChild(SkillBanner.create());
  const isWarning = row.playType === BannerType.Warning;
  banner.m_side.selectedIndex = Number(!isOwn);
  banner.m_band.url = `${VQResUrlEm.combatVFX}banner/${isWarning ? "warning" : row.backgroundImage}.png`;
  banner.m_title.text = cfg.name;
  if (row.playType === BannerType.Treasure) {
    banner.m_icon.url = `dynamic/icon/VQdropIcon/${row.textImage}.png`;
    banner.m_note.text = row.textImage;
  } else {
    const name = getActorName(caster.initParams);
    banner.m_note.text = isWarning ? `${name} · ${row.textImage}` : name;
    const { height, scale, sk } = caster.view;
    const width = (sk?.width ?? 0) * scale;
    banner.m_figure.addChild(makeFigure(caster, isOwn));
    banner.m_figure.scale = Math.min(
      FIGURE_HEIGHT / (height || FIGURE_HEIGHT),
      MOST_FIGURE_WIDTH / (width || MOST_FIGURE_WIDTH),
    );
  }
  const burst = banner.m_burst.addChild(new Skeleton(VQResUrlEm.combatVFX + row.vfx));
  burst.visible = false;
  const slide = isOwn ? banner.m_t0 : banner.m_t1;
  slide.setHook("mark", () => {
    burst.visible = true;
    burst.play(0);
    onMark?.call(owner);
  });
  playCombatSound(ui, CombatSound.Banner);
  await co.task(new Showing(banner, slide, skillCounter > 0 ? REPEAT_SPEED : 1));
}

/** The candidates flicker by, ever slower, until the chosen one stays. */
export function showRandomSkillUIEffect(
  ui: DisplayNode,
  co: Coroutine,
  camp: Camps,
  candidates: readonly number[],
  chosen: number,
): Promise<void> {
  const wheel = ui.addChild(RandomSkill.create());
  const show = (skillId: number): void => {
    const cfg = VQSkillClientTbl.getCfg(skillId);
    wheel.m_icon.url = cfg?.getSkillIcon() ?? "";
    wheel.m_title.text = cfg?.name ?? "";
  };
  wheel.m_side.selectedIndex = camp === Camps.Blue ? 0 : 1;
  wheel.m_band.url = `${VQResUrlEm.combatVFX}banner/plain.png`;
  wheel.m_t0.setHook("turn", () => show(chance.pick([chosen, ...candidates])));
  wheel.m_t0.setHook("stop", () => show(chosen));
  return co.task(new Showing(wheel, wheel.m_t0));
}

function makeFigure({ view, weaponSlots }: Actor, looksRight: boolean): Skeleton {
  const sk = new Skeleton(view.url);
  // No sharper than on the board, or its pixels would have to be drawn first.
  sk.setScale(looksRight ? view.scale : -view.scale, view.scale).play("attack_spell");
  if (weaponSlots) {
    const { slotsName, slotRes } = weaponSlots;
    SpineSlotChangeMgr.changeSpineSlot(sk, VQResUrlEm.weaponSlotResUrl, slotsName, slotRes);
  }
  return sk;
}
