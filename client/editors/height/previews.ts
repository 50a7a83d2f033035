/** The figures that stand side by side, each with its health bar. */
import {
  type DisplayNode,
  MetaManager,
  type Skeleton,
  type Templet,
  templets,
} from "../../../engine";
import { zvCfg } from "../../cfg/zvCfg";
import { ActorType } from "../../message/enums";
import { createHPBar, getHPBarResName } from "../../src/module/combat/playback";
import { type VQHeroTbl, VQMonsterTbl, type VQPetTbl, VQSkinTbl } from "../../src/tbl";
import { VQResUrlEm } from "../../src/VQDefines";
import { type ActorRow, skinOf } from "../kit/actors";

const ANIMATION_NAME = "idle";

export enum PreviewActorFlags {
  None = 0,
  /** Looks the other way, as Blue does. */
  FlipX = 1,
}

/**
 * The bar is there from the start, but sk stays undefined until the templet has loaded and
 * updatePreview has run.
 */
export interface PreviewActor {
  type: ActorType;
  value: ActorRow;
  templet: Templet;
  /** Of its own sheet, and of its skin. */
  cfgScale: number;
  skinScale: number;
  flags: PreviewActorFlags;
  hpBar: DisplayNode;
  url: string;
  sk: Skeleton | undefined;
}

/**
 * The casts check nothing: the row must come from the sheet of the given type.
 */
export function createActorView(type: ActorType, row: ActorRow): PreviewActor {
  if (type === ActorType.Hero) return createHeroView(row as VQHeroTbl);
  return type === ActorType.Pet
    ? createPetView(row as VQPetTbl)
    : createMonsterView(row as VQMonsterTbl);
}

export function createActorViewEx(
  type: ActorType,
  cfgID: number,
  skinID: number,
  row: ActorRow,
  cfgScale = 1,
  flags = PreviewActorFlags.None,
): PreviewActor {
  const skin = VQSkinTbl.getCfg(skinID);
  // Without a skin row or its res the path ends in "unknown" and the figure is still created; a
  // missing scale counts as 1.
  const url = VQResUrlEm.skillBaseUrl + (skin?.res ?? "unknown");
  return {
    type,
    value: row,
    templet: templets.getOrCreateTemplet(url),
    cfgScale,
    skinScale: skin?.scale ?? 1,
    flags,
    hpBar: makeFullBar(type, cfgID),
    url,
    sk: undefined,
  };
}

/** Makes the skeleton once its templet is there, and lays it out. */
export function updatePreview(bg: DisplayNode, preview: PreviewActor): void {
  const { templet, hpBar, url, cfgScale, skinScale, flags } = preview;
  if (!preview.sk) {
    // Nothing is lost by leaving: drawPreviews calls this in every frame, so the skeleton is made
    // in the first one that finds the templet loaded.
    if (templet.isLoading) return;
    const sk = (preview.sk = bg.addChild(templet.buildArmature()));
    sk.play(ANIMATION_NAME, true);
    // As a child the bar follows the figure's place, but takes on its scale too, which is undone
    // below.
    sk.addChild(hpBar);
  }
  const scale = cfgScale * skinScale;
  preview.sk.setScale(flags & PreviewActorFlags.FlipX ? -scale : scale, scale);
  const { height } = MetaManager.getSpineMeta(url);
  // In the skeleton's own units, with up being negative. A height of 400 puts the bar at -400 plus
  // the offset, and the figure's scale then stretches that distance along with the body.
  hpBar.setXY(0, -height + zvCfg.hpBarOffset);
  // Keeps the bar at its own size and unmirrored: a figure turned at 1.25 has x scale -1.25, the
  // bar gets -0.8, and the product is 1. At scale 0 there is no inverse, so the bar keeps its last
  // one.
  if (scale) hpBar.setScale(1 / preview.sk.scaleX, 1 / scale);
}

/**
 * The bar is disposed by itself because it has no parent as long as the skeleton has not been
 * made.
 */
export function disposePreview({ sk, hpBar }: PreviewActor): void {
  hpBar.dispose();
  sk?.dispose();
}

/** Without the rage, so that the life stands where a fight shows it. */
function makeFullBar(type: ActorType, cfgID: number): DisplayNode {
  const bar = createHPBar(getHPBarResName(type, cfgID));
  for (const gauge of [bar.m_loss, bar.m_own, bar.m_enemy]) gauge.value = 1;
  bar.m_shield.visible = bar.m_rageGroove.visible = false;
  bar.m_camp.selectedIndex = type === ActorType.Monster ? 1 : 0;
  return bar;
}

function createHeroView(row: VQHeroTbl): PreviewActor {
  return createActorViewEx(ActorType.Hero, row.id, skinOf(row), row);
}

function createPetView(row: VQPetTbl): PreviewActor {
  return createActorViewEx(ActorType.Pet, row.id, skinOf(row), row);
}

/**
 * The row's skinScale goes in as cfgScale and is multiplied with the scale of the skin sheet. A
 * missing one or 0 counts as 1.
 */
function createMonsterView(row: VQMonsterTbl): PreviewActor {
  return createActorViewEx(ActorType.Monster, row.id, skinOf(row), row, row.skinScale || 1);
}
