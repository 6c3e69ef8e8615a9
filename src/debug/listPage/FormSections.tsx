import { useController } from '@/shell/useController';
import { VoxnikUiRange } from '@/ui/controls/VoxnikUiRange';
import { VoxnikUiSlider } from '@/ui/controls/VoxnikUiSlider';
import { VoxnikForm } from '@/ui/fields/VoxnikForm';
import { VoxnikUiListRowInput } from '@/ui/fields/VoxnikUiListRowInput';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { DebugVoxnikUiListController } from './DebugVoxnikUiListController';

export function FormSections() {
  const c = useController(DebugVoxnikUiListController);
  const { lower$, upper$ } = c.range;
  const amount = c.amount$.getValue();
  const shared = { clearable: true, required: true, showErrors: c.formIsSubmitted$.getValue() };
  const inputs = () => (
    <>
      <VoxnikUiListRowInput
        {...shared}
        placeholder="How much is the fish?"
        icon="vx vx-number"
        type="number"
        model={c.amount$}
        errorMessage={Number(amount) <= 5 ? 'Value has to be greater than 5' : null}
      />
      <VoxnikUiListRowInput {...shared} placeholder="Notizen" icon="vx vx-text" model={c.query$} />
    </>
  );
  function resetRange() {
    lower$.setValue(10);
    upper$.setValue(90);
  }

  return (
    <>
      <VoxnikForm isValid={c.formIsValid$}>
        <Section header="Form" footer={`This form is currently ${c.formIsValid$.getValue() ? 'valid' : 'invalid'}.`}>
          <div class="voxnik-gallery__pair">{inputs()}</div>
          {inputs()}
          <Row kind="action" icon="vx vx-undo" title="Reset" onClick={c.resetForm} />
          <Row kind="action" icon="vx vx-send" title="Submit" onClick={() => c.formIsSubmitted$.setValue(true)} />
        </Section>
      </VoxnikForm>
      <Section>
        <VoxnikUiSearch placeholder="Search fruits..." model={c.query$} autofocus={false} />
      </Section>
      <Section arrowNavigation onSelect={c.onFruitSelected}>
        {c.fruits$.getValue().map(({ emoji, name }) => (
          <Row key={name} kind="selectable" left={<span class="voxnik-gallery__emoji">{emoji}</span>} title={name} />
        ))}
      </Section>
      <Section header="Slider">
        <Row
          title={
            <VoxnikUiSlider
              label="Amount"
              maxValue={40}
              value={Number(amount)}
              onChange={value => c.amount$.setValue(String(value))}
            />
          }
        />
        <Row kind="action" title="Reset slider" right={amount} onClick={() => c.amount$.setValue('20')} />
      </Section>
      <Section header="Range">
        <Row title={<VoxnikUiRange labels={['From', 'To']} lower={lower$} upper={upper$} integer />} />
        <Row
          kind="action"
          title="Reset range"
          right={`${lower$.getValue()} - ${upper$.getValue()}`}
          onClick={resetRange}
        />
      </Section>
    </>
  );
}
