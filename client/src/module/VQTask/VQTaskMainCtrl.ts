import { FunctionOpenType } from "../../../message/enums";
import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";

/** The first two are those of `EntranceFrom`. */
export enum TaskViewFrom {
  MainView = 0,
  MainCampsite = 1,
  GuildWorld = 2,
}

export enum TaskPage {
  Main = 0,
  Daily = 1,
  Weekly = 2,
  Achievement = 3,
}

/** The function that opens each page. */
export const TASK_PAGE_GATES = [
  FunctionOpenType.None,
  FunctionOpenType.Daily,
  FunctionOpenType.Daily,
  FunctionOpenType.Achievement,
];

/** The task window. */
export class VQTaskMainCtrl extends PageMainCtrl {
  static get ins(): VQTaskMainCtrl {
    return single(VQTaskMainCtrl);
  }

  /** Where the window was opened from. */
  static get from(): TaskViewFrom {
    return VQTaskMainCtrl.ins.origin;
  }

  override uiInfo = UINameConst.VQTaskMainView;
  origin = TaskViewFrom.MainView;

  constructor() {
    super();
    this.registerCtrl(TaskPage.Main, UINameConst.VQMainTaskView);
    this.registerCtrl(TaskPage.Daily, UINameConst.VQDailyTaskView);
    this.registerCtrl(TaskPage.Weekly, UINameConst.VQWeeklyQuestsView);
    this.registerCtrl(TaskPage.Achievement, UINameConst.VQAchievementView);
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_TASK_MAIN_VIEW, this, this.openOrClose);
  }

  /** A window that a table opens by its name is opened from the main view. */
  protected override onUIDestroyed(uiName: string): void {
    super.onUIDestroyed(uiName);
    if (uiName === this.uiInfo.uiName) this.origin = TaskViewFrom.MainView;
  }

  /** A page that is still closed gives way to the main line. */
  private openOrClose(opens: boolean, from = TaskViewFrom.MainView, page = TaskPage.Daily): void {
    if (opens) this.origin = from;
    const isClosed = opens && !VQFunctionOpenMgr.ins.isOpen(TASK_PAGE_GATES[page]);
    this.openOrCloseMainView(opens, isClosed ? TaskPage.Main : page, enumWindowAniType.Scale);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_TASK_MAIN_VIEW]: [opens: boolean, from?: number, page?: number];
  }
}

declare module "../../game" {
  interface Game {
    VQTaskMainCtrl: typeof VQTaskMainCtrl;
  }
}
game.VQTaskMainCtrl = VQTaskMainCtrl;
