interface Transfer {
  fromElement: Element | null;
  toElement: Element | null;
  fromStyles?: Keyframe;
  toStyles?: Keyframe;
  duration?: number;
  className?: string;
}

function placeOf(element: Element): Keyframe {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { left: `${left}px`, top: `${top}px`, width: `${width}px`, height: `${height}px` };
}

/** Lets a ghost box fly from one element to another. If the target has left the page, the box fades where it is. */
export async function transferElement(transfer: Transfer): Promise<void> {
  const { fromElement, toElement, fromStyles, toStyles, duration = 300, className = '' } = transfer;
  if (!fromElement || !toElement) throw new Error('transferElement: required dom elements not found.');

  const start = { ...fromStyles, ...placeOf(fromElement) };
  const end = toElement.isConnected ? { ...toStyles, ...placeOf(toElement) } : { ...start, opacity: 0 };
  const ghost = document.body.appendChild(document.createElement('div'));
  ghost.className = `voxnik-transfer-element-effect ${className}`;
  ghost.style.cssText = 'position:fixed;pointer-events:none';
  try {
    await ghost.animate([start, end], { duration, easing: 'ease' }).finished;
  } finally {
    ghost.remove();
  }
}
