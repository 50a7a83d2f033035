import { UI_VQFloatPromptItem, WIDEST_NOTICE } from "../../../res/ui/VQCommon/prompts";

/** The designed ground holds so much; beyond, it grows with the words. */
const DESIGNED_FOR = 580;
const GROUND_ENDS = 90;

export class VQFloatPromptItem extends UI_VQFloatPromptItem.Base {
  static createInstance(): VQFloatPromptItem {
    return UI_VQFloatPromptItem.as(VQFloatPromptItem).create();
  }

  refresh(content: string): void {
    this.m_desc1.text = content;
    const { width } = this.m_desc1;
    if (width > DESIGNED_FOR) this.m_bg.width = Math.min(width, WIDEST_NOTICE) + GROUND_ENDS;
    this.m_desc.text = content;
  }
}
