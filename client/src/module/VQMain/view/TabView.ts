import { UI_Tab_0 } from "../../../../res/ui/VQMain/idleWindows";

/** A tab that leads to another screen: it is lit by that screen, not by the tap. */
export class TabView extends UI_Tab_0.Base {
  setData(title: string, isCurrent: boolean, go: () => void): void {
    this.m_tab.set({ title, mode: "plain", selected: isCurrent });
    this.m_tab.setClick(() => isCurrent || go());
  }
}

UI_Tab_0.bind(TabView);
