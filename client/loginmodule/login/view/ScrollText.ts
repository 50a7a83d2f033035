import { UI_ScrollText } from "../../../res/ui/login";

/** A long text that scrolls. A new one is shown from its top. */
export class ScrollText extends UI_ScrollText.Base {
  override get text(): string {
    return this.panel_text.m_content.text;
  }
  override set text(value: string) {
    this.panel_text.m_content.text = value;
    this.panel_text.scrollPane.scrollTop();
  }
}
