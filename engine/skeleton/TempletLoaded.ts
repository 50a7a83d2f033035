import { AsyncTask } from "../core";
import { Templet } from "./Templet";

/** Finishes when the templet has loaded, and also when it cannot. */
export class TempletLoaded extends AsyncTask {
  constructor(private readonly templet: Templet) {
    super();
    const finish = () => this.defaultOnFinished();
    if (!templet.isLoading) finish();
    else templet.on(Templet.COMPLETE, this, finish).on(Templet.ERROR, this, finish);
  }

  override abort(): void {
    this.templet.offAllCaller(this);
  }
}
