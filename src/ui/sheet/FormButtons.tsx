import { Button } from '../controls/Button';

type FormButtonsProps = {
  /** What is sent. */
  label: string;
  busyLabel: string;
  isBusy: boolean;
  disabled?: boolean;
  variant?: 'primary' | 'danger';
  onCancel: () => void;
  onSend: () => void;
};

/** The footer of a sheet that holds a form. */
export const FormButtons = ({ label, busyLabel, isBusy, disabled, variant = 'primary', ...on }: FormButtonsProps) => (
  <>
    <Button label="Anuluj" variant="ghost" onPress={on.onCancel} />
    <Button
      label={isBusy ? busyLabel : label}
      variant={variant}
      loading={isBusy}
      disabled={disabled}
      onPress={on.onSend}
    />
  </>
);
