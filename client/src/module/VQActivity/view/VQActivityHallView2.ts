import { VQActivityHallView } from "./VQActivityHallView";

/** The hall that the entrances open. */
export class VQActivityHallView2 extends VQActivityHallView {}
