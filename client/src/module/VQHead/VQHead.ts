import { HeadLook, UI_VQHead } from "../../../res/ui/VQCommon";
import { VQHeadFrameTbl, VQHeadTbl, VQHeadTitleTbl } from "../../tbl";
import { ownRecord } from "../../tbl/neighbours";

/** A `headIcon` is the frame's id times this, plus the head's id. */
const FRAME_STEP = 10_000;

/** A player's head: every `playerHead()` of a package is one. */
export class VQHead extends HeadLook {
  /** A `frame` of 0 is the one that `headIcon` holds; a `cLv` or a title of 0 is not shown. */
  setOtherHead(headIcon: number, cLv = 0, frame = 0, titleId = 0, sex = 0): void {
    this.m_c2.selectedPage = "head";
    this.m_icon.icon = VQHeadTbl.getIconUrl(headIcon % FRAME_STEP) || firstHeadUrl(sex);
    VQHeadFrameTbl.setFrame(this.m_frame, frame || Math.floor(headIcon / FRAME_STEP));
    this.m_ring.visible = this.m_frame.icon === "";
    this.titleStep = cLv;
    VQHeadTitleTbl.setTitle(this.m_headTitle, titleId);
  }

  /** For whoever fights, or is chosen for it: with the hero's level in the title's place. */
  setHeroHead(headIcon: number, level: number, titleId = 0, sex = 0): void {
    this.setOtherHead(headIcon, 0, 0, titleId, sex);
    this.levelText = level > 0 ? `${level}级` : "";
  }

  showSelfHeadIcon(showTitle = false, showLevel = true): void {
    const self = ownRecord();
    if (!self) return this.clear();
    const { headIcon, cLv, curTitle, sex } = self;
    this.setOtherHead(headIcon, showLevel ? cLv : 0, 0, showTitle ? curTitle : 0, sex);
  }

  /** An empty seat. */
  clear(): void {
    this.setOtherHead(0);
    this.m_icon.icon = "";
    this.m_c2.selectedPage = "empty";
  }
}

/** Whoever has chosen no head has the first one of his or her sex. */
function firstHeadUrl(sex: number): string {
  const heads = VQHeadTbl.getAllCfg();
  const head = heads.find((row) => row.sex === sex) ?? heads.at(0);
  return head ? VQHeadTbl.getIconUrl(head.id) : "";
}

UI_VQHead.bind(VQHead);
